/** The columns of both sheets, as they are edited for all selected rows at once. */
import {
  BuffAuraType,
  BuffEffectType,
  BuffStatusType,
  BuffTriggerType,
  CombatEventSourceType,
} from "../../message/enums";
import { VQSkillTbl } from "../../src/tbl";
import {
  type ComboOption,
  curDUI,
  duiChecker,
  duiEditNumberStr,
  duiEditStr,
  duiLabel,
  duiMultiCombo,
  duiMultiEditIntArray,
  duiNextLine,
  duiNextXMove,
  duiTextButton,
  multiEdit,
  setValues,
} from "../dui";
import { LABEL_WIDTH, prefixLabel } from "../kit/labels";
import { withFieldWidth } from "../kit/props";
import { type BuffEffectRow, type BuffRow, isValueTheSame } from "./rows";
import { Folders } from "./state";

/**
 * An array is a choice among its options; the words pick the editor in `editField`. `skills` is
 * edited just like `numbers`, with the skills' names listed below it, and `mixed` is a list that
 * may hold both numbers and text.
 */
type Kind = "text" | "number" | "flag" | "numbers" | "mixed" | "skills" | ComboOption[];

/**
 * The key must be a key of the row type, so a column that is renamed there fails to compile here.
 */
export type Field<Row> = [key: keyof Row & string, title: string, kind: Kind];

export interface Section<Row> {
  folder: Folders;
  title: string;
  fields: Field<Row>[];
}

/** In the order of the numbers of an enumeration, from `first` on. */
const options = (first: number, names: string): ComboOption[] =>
  names.split(" ").map((name, at) => ({ text: `${first + at} ${name}`, value: first + at }));

/**
 * For numbers that need not follow one another. Object keys come back as strings, so `Number`
 * restores the value that rows hold; integer keys are also listed in ascending order, whatever
 * order they are written in.
 */
const optionsOf = (names: Record<number, string>): ComboOption[] =>
  Object.entries(names).map(([value, name]) => ({
    text: `${value} ${name}`,
    value: Number(value),
  }));

const STATUS = options(BuffStatusType.Special, "特殊 状态 减益 增益 持续减益 持续增益");
const TRIGGERS = options(
  BuffTriggerType.None,
  "无 施法 命中 被命中 造成伤害 受到伤害 治疗 被治疗 控制 被控制 击杀 被击杀 生命到范围 怒气灵力变化 层数变化 护卫 被护卫 回合行动前 回合行动后",
);
const SOURCES = optionsOf({
  [CombatEventSourceType.Self]: "自己",
  [CombatEventSourceType.MyHero]: "己方英雄",
  [CombatEventSourceType.MyCamp]: "己方全体",
  [CombatEventSourceType.TargetHero]: "敌方英雄",
  [CombatEventSourceType.TargetCamp]: "敌方全体",
  [CombatEventSourceType.MyTeamates]: "己方队友",
  [CombatEventSourceType.MyCampExceptHero]: "己方除英雄",
  [CombatEventSourceType.My_Huo]: "己方火",
  [CombatEventSourceType.My_Bing]: "己方冰",
  [CombatEventSourceType.My_Feng]: "己方风",
  [CombatEventSourceType.My_Soul]: "己方英灵",
  [CombatEventSourceType.Target_Soul]: "敌方英灵",
});
/**
 * The place of a name decides its number: the first has that of `States`, the next one more. A
 * name put in the middle would shift all behind it, and a space inside a name would split it in
 * two. The titles of effects in the panels come from here too.
 */
export const EFFECTS = options(
  BuffEffectType.States,
  "状态 属性 伤害 治疗 护盾 添加Buff 驱散Buff 怒气灵力 普攻 施放技能 免疫 反弹 分摊 护卫 放逐 改技能（施法者） 改技能（目标） 消耗层数",
);
const AURAS = optionsOf({
  [BuffAuraType.Owner]: "自己",
  [BuffAuraType.MyCamp]: "己方",
  [BuffAuraType.TargetCamp]: "敌方",
  [BuffAuraType.MyElement]: "己方同系",
  [BuffAuraType.MyRow]: "己方同排",
  [BuffAuraType.MyColumn]: "己方同路",
  [BuffAuraType.My_Huo]: "己方火",
  [BuffAuraType.My_Bing]: "己方冰",
  [BuffAuraType.My_Feng]: "己方风",
});

export const buffSections: Section<BuffRow>[] = [
  {
    folder: Folders.BuffBasics,
    title: "基本",
    fields: [
      ["id", "ID", "number"],
      ["name", "名字", "text"],
      ["desc", "描述", "text"],
      ["icon", "图标", "text"],
      ["tags", "标签", "numbers"],
      ["statusType", "类别", STATUS],
      ["isPositive", "增益", "flag"],
      ["isDispel", "可驱散", "flag"],
      ["stackMax", "最大层数", "number"],
      ["ignStackCal", "数值不随层数", "flag"],
      ["buffTime", "持续回合", "number"],
      ["isRefresh", "重复时刷新", "flag"],
      ["dieingKeep", "死后保留", "flag"],
    ],
  },
  {
    folder: Folders.BuffVFX,
    title: "特效",
    fields: [
      ["buffVFX", "特效", "text"],
      ["buffVFXFirst", "开场特效", "number"],
      ["buffVFXEndTime", "淡出毫秒", "number"],
      ["buffVFXYRatio", "高度（0脚100头）", "number"],
      ["buffVFXScale", "缩放", "number"],
    ],
  },
  {
    folder: Folders.BuffTrigger,
    title: "触发",
    fields: [
      ["eventSource", "谁的事件", SOURCES],
      ["triggerType", "触发类型", TRIGGERS],
      ["triggerSubType", "触发子类型", "number"],
      ["triggerChance", "各级几率", "numbers"],
      ["triggerSkillTag", "技能标签", "numbers"],
      ["triggerSkillID", "技能ID", "skills"],
      ["triggerCD", "触发冷却", "number"],
    ],
  },
  {
    folder: Folders.BuffParams,
    title: "参数",
    fields: [
      ["param1", "参数1", "number"],
      ["param2", "参数2", "number"],
      ["param3", "参数3", "number"],
      ["param4", "参数4", "numbers"],
    ],
  },
];

/**
 * `param1` is a list here but a single number in a buff, so the kinds of the two sheets can't be
 * exchanged.
 */
export const effectSections: Section<BuffEffectRow>[] = [
  {
    folder: Folders.EffectBasics,
    title: "效果",
    fields: [
      ["id", "ID", "number"],
      ["effectID", "效果ID", "number"],
      ["buffID", "所属Buff", "number"],
      ["index", "序号", "number"],
      ["desc", "描述", "text"],
      ["disable", "停用", "flag"],
      ["buffType", "效果类型", EFFECTS],
      ["auraType", "光环范围", AURAS],
      ["period", "周期", "number"],
    ],
  },
  {
    folder: Folders.EffectParams,
    title: "数值",
    fields: [
      ["basePoint", "各级数值", "numbers"],
      ["damageSource", "伤害类型", "number"],
      ["param1", "参数1", "numbers"],
      ["param2", "参数2", "number"],
      ["param3", "参数3", "number"],
      ["param4", "参数4", "mixed"],
      ["param5", "参数5", "number"],
      ["notes1", "备注1", "text"],
      ["notes2", "备注2", "text"],
    ],
  },
];

/** Two rows with one id would be one row in the game. */
const OF_ONE_ROW = ["id", "effectID"];
/** Half a number would already tie the row to another one. */
const WRITTEN_WHOLE = [...OF_ONE_ROW, "buffID"];
const TEXT_WIDTH = 1000;
const LIST_WIDTH = 700;

/** A row that leaves a cell out gets one only by being edited. */
export function editField<Row extends object>(
  rows: readonly Row[],
  [key, title, kind]: Field<Row>,
): void {
  // `buffID` is not held back here, so several effects can be moved to another buff at once.
  if (rows.length > 1 && OF_ONE_ROW.includes(key)) return;
  const datas = rows as readonly Record<string, unknown>[];
  prefixLabel(title);
  if (Array.isArray(kind)) duiMultiCombo(key, datas, key, kind);
  else if (kind === "flag") {
    // Needs at least one row, which `editSections` sees to. A missing cell is shown as off, yet it
    // differs from `false`, so a row without the cell beside one with `false` counts as mixed.
    const [on, isMixed] = [Boolean(datas[0][key]), !isValueTheSame(datas, key)];
    // A click on a mixed flag turns it on for all rows; otherwise it is reversed.
    if (duiChecker(key, on, isMixed)) setValues(datas, key, isMixed || !on);
  } else if (kind === "number") {
    const text = multiEdit(key, datas, key, duiEditNumberStr);
    const { textInput, textInputLastNumberString: typed } = curDUI();
    // While 123 is being typed, 1 and 12 would pass for ids too, so these keys are not written as
    // long as the text input has focus.
    const isHalf = WRITTEN_WHOLE.includes(key) && textInput.focused;
    // `Number("")` is 0, so without this a row that lacks the cell could get a 0 although nothing
    // was typed.
    const isUntouched = typed === "" && datas.every((data) => data[key] === undefined);
    if (text !== undefined && !isHalf && !isUntouched) setValues(datas, key, Number(text));
  } else if (kind === "text") {
    const text = withFieldWidth(TEXT_WIDTH, () => multiEdit(key, datas, key, duiEditStr));
    // An empty string is an edit as well and clears the cell; only `undefined` means that there is
    // nothing to write.
    if (text !== undefined) setValues(datas, key, text);
  } else withFieldWidth(LIST_WIDTH, () => editList(datas, key, kind));
  duiNextLine();
  if (kind === "skills" && datas.length === 1) listSkillNames((datas[0][key] ?? []) as number[]);
}

/** A line for each id. */
export function listSkillNames(skillIDs: readonly number[]): void {
  for (const id of skillIDs) {
    duiNextXMove(LABEL_WIDTH);
    duiLabel("技能名称");
    // An id that is not in the table still gets its line, with a mark in place of the name.
    duiLabel(VQSkillTbl.getCfg(id)?.name ?? ">>>找不到<<<");
    duiNextLine();
  }
}

function editList(datas: readonly Record<string, unknown>[], key: string, kind: Kind): void {
  if (kind === "mixed") {
    const text = multiEdit(key, datas, key, duiEditStr);
    // The text is split anew for each row, so no two rows share one array. Empty pieces are
    // dropped but a 0 stays, as it is still text at that point: `3,,x,0` becomes 3, "x" and 0.
    if (text !== undefined)
      for (const data of datas) data[key] = text.split(",").filter(Boolean).map(numberOrText);
  } else duiMultiEditIntArray(key, datas, key);
  // An empty field is a list of one 0.
  if (duiTextButton(`清空§${key}`)) for (const data of datas) data[key] = [];
}

function numberOrText(piece: string): number | string {
  const number = Number(piece);
  return Number.isNaN(number) ? piece.trim() : number;
}
