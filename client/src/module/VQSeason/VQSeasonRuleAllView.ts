/*
 * Shows the season's rules as one scrolling list, for a single screen or for all. The sections of
 * the page come from VQSeasonRuleAllData; rowsOf turns each into plain rows, with a head and a
 * table or with a text alone, and showRow writes a row into whatever cell the list made for it.
 * The kind of a row decides the cell, so the two steps agree through RuleRow.
 */
import { type RuleCell, ruleRows, UI_VQSeasonRuleAllView } from "../../../res/ui/VQSeason";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import {
  type ItemPair,
  type VQDescribeTbl,
  VQSeasonRankTbl,
  type VQSeasonScoreRuleTbl,
  VQSeasonScorelvTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ScoreKind, scoreRulesOf } from "./rules";
import { VQSeasonHelper } from "./VQSeasonHelper";
import { RulePage, VQSeasonRuleAllData } from "./VQSeasonRuleAllData";

/** `VQDescribe.type` of the sections. */
enum Section {
  /**
   * Has no case in rowsOf: it goes through the default branch, as does any number not listed here.
   */
  Text = 1,
  TextTable = 2,
  RewardTable = 3,
  RankTable = 4,
}

interface RuleRow {
  kind: keyof typeof ruleRows;
  title?: string;
  /**
   * Read by position: the column heads of a head row, the two columns of a line or reward row, or
   * the single text of a text row.
   */
  texts: readonly string[];
  reward?: readonly ItemPair[] | null;
}

/**
 * Indexed by maintype, so the order counts. ruleOf also finds the collection's number, 3, by its
 * place in this list.
 */
const KINDS = ["", "玩法", "成长", "藏品"];
/** The page of one kind of score tells only of that. */
const KIND_OF_PAGE: Partial<Record<number, ScoreKind>> = {
  [RulePage.Gameplay]: ScoreKind.Gameplay,
  [RulePage.Growth]: ScoreKind.Progression,
  [RulePage.Collection]: ScoreKind.Collection,
};

/** The season's rules in one list, of one screen or all. */
export class VQSeasonRuleAllView extends FUIBase<UI_VQSeasonRuleAllView> {
  static override ui = UI_VQSeasonRuleAllView;

  override onEnable(page: number = RulePage.Overview): void {
    const kind = KIND_OF_PAGE[page];
    // A page without a kind of its own, such as the overview, tells of all three.
    const kinds = kind ? [kind] : [ScoreKind.Gameplay, ScoreKind.Progression, ScoreKind.Collection];
    const rows = VQSeasonRuleAllData.sectionsOf(page).flatMap((one) => rowsOf(one, kinds));
    const { m_list } = this.ui;
    m_list.itemProvider = (index) => ruleRows[rows[index].kind];
    m_list.itemRenderer = (index, cell) => showRow(cell as RuleCell, rows[index]);
    // Set last, because the list builds its cells from this count and needs the provider and the
    // renderer by then.
    m_list.numItems = rows.length;
  }
}

function rowsOf({ type, title, text, heads }: VQDescribeTbl, kinds: ScoreKind[]): RuleRow[] {
  const season = VQSeasonHelper.seasonId;
  const head: RuleRow = { kind: "RuleHead", title: title ?? "", texts: heads ?? [] };
  switch (type as Section) {
    case Section.TextTable:
      return [head, ...scoreRules(kinds).map(ruleOf)];
    // Levels without a reward are left out, as are other seasons and the kinds that the page does
    // not cover.
    case Section.RewardTable:
      return [
        head,
        ...VQSeasonScorelvTbl.getAllCfg()
          .filter((row) => row.season === season && row.reward && kinds.includes(row.maintype))
          .map(({ maintype, level, lowerlimit, reward }): RuleRow => ({
            kind: "RuleReward",
            texts: [String(lowerlimit), `${KINDS[maintype]}${level}级`],
            reward,
          })),
      ];
    // A place range of 4 and 10 reads 第4-10名, a single place 1 reads 第1名.
    case Section.RankTable:
      return [
        head,
        ...VQSeasonRankTbl.getCfgAll(season).map(({ rank, limit, bonus }): RuleRow => ({
          kind: "RuleReward",
          texts: [`第${rank.join("-")}名`, `满${limit}分`],
          reward: bonus,
        })),
      ];
    default:
      return [{ kind: "RuleText", title: title ?? "", texts: [text ?? ""] }];
  }
}

function scoreRules(kinds: ScoreKind[]): VQSeasonScoreRuleTbl[] {
  const { season } = VQSeasonHelper;
  // The rules come grouped by branch, kind after kind. Without a season the table keeps its head
  // and has no lines.
  return kinds.flatMap((kind) =>
    season ? [...scoreRulesOf(season, kind, DC.selfVo).values()].flat() : [],
  );
}

/** A rule of the shelf names its points in its words, any other its goal. */
const ruleOf = ({ maintype, desc, condition2, score }: VQSeasonScoreRuleTbl): RuleRow => ({
  kind: "RuleLine",
  texts: [
    FloatEffect.replace(
      desc,
      maintype === KINDS.indexOf("藏品") ? score : StringUtils.convertNum(condition2),
    ),
    `+${score}`,
  ],
});

function showRow(cell: RuleCell, { title = "", texts, reward }: RuleRow): void {
  const [first = "", second = "", third = ""] = texts;
  // The cells differ in their parts, so each part is filled only if the cell has it.
  if ("m_title" in cell) cell.m_title.text = title;
  if ("m_text" in cell) cell.m_text.text = first;
  if ("m_head1" in cell) {
    cell.m_head1.text = first;
    // With two heads, A and B, the middle column stays empty and B moves to the third; with three
    // each keeps its place.
    cell.m_head2.text = third ? second : "";
    cell.m_head3.text = third || second;
  }
  if ("m_text1" in cell) {
    cell.m_text1.text = first;
    cell.m_text2.text = second;
  }
  if ("m_list" in cell) cell.m_list.show(reward);
}
