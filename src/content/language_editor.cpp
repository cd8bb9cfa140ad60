#include "content/language_editor.h"

namespace game {

std::string LanguageEditor::ExcelRowText::GetLanguageText(LanguageType language) const {
    const auto found = data.find(language);
    return found == data.end() ? std::string() : found->second;
}

void LanguageEditor::LoadExcelRowText(std::map<int, ExcelRowText> rows, int lastRow) {
    excelTexts = std::move(rows);
    endExcelText = lastRow;
    hasExcelData = true;
}

const LanguageEditor::ExcelRowText* LanguageEditor::TryGetLanguageText(const std::string& chinese) const {
    for (const auto& [id, row] : excelTexts)
        if (row.GetLanguageText(LanguageType::Chinese) == chinese) return &row;
    return nullptr;
}

std::pair<const LanguageEditor::ExcelRowText*, bool> LanguageEditor::AddLanguageText(const std::string& chinese) {
    if (const ExcelRowText* row = TryGetLanguageText(chinese)) return {row, false};
    const int id = excelTexts.empty() ? 1 : excelTexts.rbegin()->first + 1;
    const auto last = excelTexts.find(endExcelText);
    const int row = (last == excelTexts.end() ? 0 : last->second.row) + 1;
    endExcelText = id;
    return {&(excelTexts[id] = {id, row, {{LanguageType::Chinese, chinese}}}), true};
}

bool LanguageEditor::ClearExcelRowText() {
    if (excelTexts.empty()) return false;
    excelTexts.erase(std::next(excelTexts.begin()), excelTexts.end());
    endExcelText = excelTexts.begin()->first;
    return true;
}

std::string LanguageEditor::GetLanguage(int id) const {
    const auto found = excelTexts.find(id);
    return found == excelTexts.end() ? std::string() : found->second.GetLanguageText(curLanguageType);
}

}  // namespace game
