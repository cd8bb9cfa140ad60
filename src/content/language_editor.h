// The sheet of texts, for the tools of those who write them: a row for each text, a column for each language.
#pragma once
#include <map>
#include <string>
#include <utility>

#include "core/game_setting.h"

namespace game {

class LanguageEditor {
public:
    struct ExcelRowText {
        int id = 0, row = 0;  // row: its number in the sheet
        std::map<LanguageType, std::string> data;
        void AddText(LanguageType language, std::string text) { data[language] = std::move(text); }
        std::string GetLanguageText(LanguageType language) const;
    };
    LanguageType curLanguageType = LanguageType::Chinese;  // the one that is shown

    // New rows follow the last one, whose id is given.
    void LoadExcelRowText(std::map<int, ExcelRowText> rows, int lastRow);
    const std::map<int, ExcelRowText>& GetExcelTexts() const { return excelTexts; }
    bool HasExcelData() const { return hasExcelData; }
    // The row of a Chinese text, and whether it had to be added.
    std::pair<const ExcelRowText*, bool> AddLanguageText(const std::string& chinese);
    const ExcelRowText* TryGetLanguageText(const std::string& chinese) const;
    bool ClearExcelRowText();  // keeps the row with the smallest id; false when there is none
    std::string GetLanguage(int id) const;

private:
    std::map<int, ExcelRowText> excelTexts;
    int endExcelText = 0;  // id of the row added last
    bool hasExcelData = false;
};

}  // namespace game
