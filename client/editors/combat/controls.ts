/** Between the two camps: what starts, steers and counts battles. */
import { ActorType } from "../../message/enums";
import type { Rect } from "../../src/module/combat/core/rect";
import { Camps, isCombatOver, TurnInput } from "../../src/module/combat/logic";
import { isBigSkillCanCast } from "../../src/module/combat/playback";
import { VQSkillClientTbl } from "../../src/tbl";
import {
  duiBeginGroup,
  duiButton,
  duiChecker,
  duiEditInt,
  duiEndGroup,
  duiLabel,
  duiNextLine,
  duiSelect,
} from "../dui";
import { prefixLabel, titleLabel } from "../kit/labels";
import { withFieldWidth } from "../kit/props";
import { getActorType } from "../kit/units";
import type { CampEditor } from "./camps";
import { beginCombat, endCombat } from "./battle";
import { exportFight, openCamps } from "./files";
import { beginProfile } from "./profile";
import type { CombatEditor, GEditor, Profile } from "./state";

const SPEEDS = [0.5, 1, 2, 4];
const MOST_LOG_LINES = 4;
const TIMES_WIDTH = 120;
const COLUMN = 150;
const NO_UNITS = "双方都要有单位";

/** While no battle is shown. */
export function editStart(editor: GEditor, rc: Rect): void {
  const { profile } = editor;
  duiBeginGroup("start", rc, { x: 0, y: 0 });
  const canFight = hasBothCamps(editor);
  // The button comes first in the condition because calling it also draws it. With canFight in
  // front, it would vanish whenever a camp is empty. The other buttons tied to canFight keep the
  // same order.
  if (duiButton("开始战斗") && canFight) beginCombat(editor);
  editAutoInput(editor);
  duiNextLine();
  if (profile) {
    if (duiButton("停止")) profile.total = profile.done; // one more, and the report is there
    duiLabel(`统计中 ${profile.done}/${profile.total}`);
  } else {
    if (duiButton("统计") && canFight) beginProfile(editor);
    editor.testTimes = withFieldWidth(TIMES_WIDTH, () => duiEditInt("场数", editor.testTimes));
    duiLabel("场");
  }
  duiNextLine();
  if (duiButton("导出战斗") && canFight) exportFight(editor);
  // Choosing a file takes many frames, so the promise is left to run on its own and the panel goes
  // on drawing.
  if (duiButton("打开文件")) void openCamps(editor);
  if (!canFight) duiLabel(NO_UNITS);
  duiEndGroup();
}

export function editCtrls(editor: GEditor, battle: CombatEditor, rc: Rect): void {
  const { combat, player, shown } = battle;
  duiBeginGroup("controls", rc, editor.offset);
  duiLabel(isCombatOver(combat) ? `第${combat.round}回合，战斗结束` : `第${combat.round}回合`);
  for (const speed of SPEEDS)
    if (duiSelect(`${speed}倍`, battle.speed === speed)) battle.speed = speed;
  duiNextLine();
  editAutoInput(editor);
  if (duiChecker("点击范围", shown.showsAreas)) shown.showsAreas = !shown.showsAreas;
  duiLabel("显示点击范围");
  // Puts the big skills of blue's casters into one list, whose index is the slot. Slot 0 maps to
  // CastBigSkill1 and slot 2 to the value two above it, so the order of this list must agree with
  // what the combat takes as input.
  const bigSkills = combat.souls[Camps.Blue].flatMap(({ caster }) => caster.bigSkills);
  bigSkills.forEach(({ cfg }, slot) => {
    const input = TurnInput.CastBigSkill1 + slot;
    const name = VQSkillClientTbl.getCfg(cfg.raw.id)?.name ?? cfg.raw.id;
    const sign = isBigSkillCanCast(player, slot) ? "" : "（未就绪）";
    // The slot is part of the label, which keeps two skills of one name apart. Choosing the
    // selected skill again takes the order back.
    if (duiSelect(`${name}${sign}§${slot}`, battle.turnInput === input))
      battle.turnInput = battle.turnInput === input ? TurnInput.None : input;
  });
  duiNextLine();
  // The presses are only noted here and acted on after the group is closed, so the battle is not
  // ended or replaced while its controls are still being drawn.
  const isEnding = duiButton("结束战斗");
  const canFight = hasBothCamps(editor);
  const isAgain = duiButton("重新开始") && canFight;
  if (!canFight) duiLabel(NO_UNITS);
  duiNextLine();
  for (const line of battle.log.slice(0, MOST_LOG_LINES)) {
    duiLabel(line, undefined, 0.8);
    duiNextLine();
  }
  duiEndGroup();
  if (isEnding) endCombat(editor);
  if (isAgain) beginCombat(editor);
}

export function showReport({ offset }: GEditor, report: Profile, rc: Rect): void {
  const { done, wins, rounds, units } = report;
  // The sums run over the finished battles, so done must be above 0. A damage sum of 450 after 9
  // battles shows as 50, and 6 wins of 9 as 67%.
  const average = (sum: number) => String(Math.round(sum / done));
  duiBeginGroup("report", rc, offset);
  titleLabel(
    `${done}场：我方胜${Math.round((wins / done) * 100)}%，平均${(rounds / done).toFixed(1)}回合`,
  );
  row("单位", ["伤害", "承伤", "治疗", "存活"]);
  for (const { name, camp, damage, beDamage, heal, survived } of units.values())
    row(`${camp === Camps.Blue ? "我" : "敌"} ${name}`, [
      ...[damage, beDamage, heal].map(average),
      `${Math.round((survived / done) * 100)}%`,
    ]);
  duiEndGroup();
}

function row(title: string, values: readonly string[]): void {
  prefixLabel(title);
  for (const value of values) prefixLabel(value, COLUMN);
  duiNextLine();
}

function editAutoInput(editor: GEditor): void {
  if (duiChecker("自动大招", editor.autoInput)) editor.autoInput = !editor.autoInput;
  duiLabel("自动放大招");
}

const hasBothCamps = ({ unitsEditor: { blue, red } }: GEditor) => hasUnits(blue) && hasUnits(red);

/** Whether somebody stands on the board: a lamp has its place beside it. */
function hasUnits({ units, userID, userdata }: CampEditor): boolean {
  // Empty places and unknown IDs have no type and do not count. An NPC does.
  const isFighter = (type: ActorType | undefined) => type !== undefined && type !== ActorType.Ghost;
  // A fetched player is enough even when the units are empty, as that team then replaces them. An
  // ID without data is not, and the units decide.
  return (userID > 0 && userdata !== undefined) || units.map(getActorType).some(isFighter);
}
