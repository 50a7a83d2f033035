/*
 * Draws the replay editor's panels and applies clicks and typed values to the editor in the same
 * pass. Settings are written straight into its fields, while starting, stepping, jumping and
 * ending go through the mode functions, which replace the world, the player and the texts. The
 * list of inputs is shared: casting in a local battle adds to it, the recorded list deletes from
 * it, and the next replay is simulated from it. Helpers may return early because the group is
 * closed by their caller.
 */
import type { Rect } from "../../src/module/combat/core/rect";
import {
  Camps,
  getCol,
  getRow,
  isCombatOver,
  Positions,
  TurnInput,
} from "../../src/module/combat/logic";
import { isBigSkillCanCast } from "../../src/module/combat/playback";
import { VQMainLevelTbl, VQSkillClientTbl } from "../../src/tbl";
import {
  duiBeginGroup,
  duiButton,
  duiChecker,
  duiEditInt,
  duiEditStr,
  duiEndGroup,
  duiLabel,
  duiNextLine,
  duiPopID,
  duiPushID,
  duiSelect,
} from "../dui";
import { prefixLabel, seperateLine, titleLabel } from "../kit/labels";
import { withFieldWidth } from "../kit/props";
import { getUnitName } from "../kit/units";
import { hasBothCamps, loadLevelMonsters, loadOwnFormation, parseBlueUnit } from "./camps";
import { exportReplay, openReplay } from "./files";
import {
  beginLocalSim,
  beginReplay,
  castBigSkill,
  endMode,
  getModePlayer,
  goToTurn,
  setPause,
  step,
} from "./modes";
import { EditorMode, type GEditor } from "./state";

const FIELD_WIDTH = 170;
const PLACE_WIDTH = 140;
const UNIT_WIDTH = 440;
const MOST_LINES = 3;
const TITLE_LETTERS = 38;

export function editSettings(editor: GEditor, rc: Rect): void {
  duiBeginGroup("settings", rc, { x: 0, y: 0 });
  titleLabel("双方");
  if (duiButton("加载自身阵容")) loadOwnFormation(editor);
  for (const [key, title] of [
    ["onlyPets", "只上灵兽"],
    ["truePets", "用自己养的灵兽"],
  ] as const) {
    // The checker reports a click and not a new value, so the flag is flipped here.
    if (duiChecker(title, editor[key])) editor[key] = !editor[key];
    duiLabel(title);
  }
  duiNextLine();
  if (duiButton("加载关卡怪物")) loadLevelMonsters(editor);
  // Read after the button above, so a click on that button loads the level as it stood before this
  // pass's typing.
  editor.levelID = withFieldWidth(FIELD_WIDTH, () => duiEditInt("关卡", editor.levelID));
  duiLabel(VQMainLevelTbl.getCfg(editor.levelID)?.name ?? "没有这一关");
  duiNextLine();
  seperateLine();
  // An empty cell as wide as the place names, so that the headings stand over their fields; the
  // next one spans field and unit name, 170 + 440 = 610.
  prefixLabel("", PLACE_WIDTH);
  prefixLabel("我方：1是英雄，灵兽写 ID:等级", FIELD_WIDTH + UNIT_WIDTH);
  duiLabel("对手：怪物ID");
  duiNextLine();
  for (let pos = 0; pos < Positions.NormalFightPosNum; pos++) editPlace(editor, pos);
  duiEndGroup();
}

function editPlace({ blueUnits, redUnits }: GEditor, pos: number): void {
  // The fields are called "blue" and "red" in each row; the position keeps their IDs apart.
  duiPushID(String(pos));
  prefixLabel(`${getRow(pos)}排${getCol(pos)}路`, PLACE_WIDTH);
  withFieldWidth(FIELD_WIDTH, () => {
    blueUnits[pos] = duiEditStr("blue", blueUnits[pos]);
    prefixLabel(getUnitName(parseBlueUnit(blueUnits[pos])), UNIT_WIDTH);
    redUnits[pos] = duiEditInt("red", redUnits[pos]);
    duiLabel(getUnitName({ id: redUnits[pos] }));
  });
  duiPopID();
  duiNextLine();
}

export function editModes(editor: GEditor, rc: Rect): void {
  duiBeginGroup("modes", rc, { x: 0, y: 0 });
  const hasBoth = hasBothCamps(editor);
  // The button comes first in the condition, so it is drawn even while a camp is empty; a click
  // then does nothing.
  if (duiButton("本地模拟") && hasBoth) beginLocalSim(editor);
  if (duiButton("生成回放") && hasBoth) beginReplay(editor);
  if (duiButton("导出回放") && hasBoth) exportReplay(editor);
  if (duiButton("打开文件")) void openReplay(editor);
  duiNextLine();
  // Taken after the buttons, since a click on one of them may just have replaced or begun the
  // battle.
  const player = getModePlayer(editor);
  if (player) editPlayback(editor, player);
  else duiLabel(hasBoth ? "模拟时放的大招会记下来，回放照着放" : "双方都要有单位");
  duiEndGroup();
}

function editPlayback(editor: GEditor, player: NonNullable<GEditor["player"]>): void {
  const { pause, isOver, mode, turnTexts } = editor;
  const turn = player.globalTurnIndex;
  // Only a replay knows how many turns it has: turn 3 of 12 reads 3/12, in a local battle just 3.
  const total = mode === EditorMode.Replay ? `/${turnTexts.length}` : "";
  if (duiButton(pause ? "继续" : "暂停")) setPause(editor, !pause);
  if (duiButton("下一手")) step(editor);
  // The player and world are gone after this, so nothing more of them is drawn in this pass.
  if (duiButton("结束")) return endMode(editor);
  duiLabel(`第${turn}${total}手，第${player.logicRound}回合${isOver ? "，打完了" : ""}`);
  duiNextLine();
  if (editor.world) return editInputs(editor, editor.world);
  // Turns count from 1 and the texts from 0: turn 3 takes the entry at 2, and turn 0 finds none
  // and draws no lines.
  for (const line of (turnTexts[turn - 1] ?? []).slice(0, MOST_LINES)) {
    duiLabel(line, undefined, 0.8);
    duiNextLine();
  }
}

function editInputs(editor: GEditor, world: NonNullable<GEditor["world"]>): void {
  const { combat, player } = world;
  if (duiChecker("自动大招", editor.autoInput)) editor.autoInput = !editor.autoInput;
  duiLabel("自动放大招");
  if (isCombatOver(combat)) return;
  // The position in this flattened list is the slot, which is also what is added to CastBigSkill1;
  // its order must stay that of the recorded inputs.
  const bigSkills = combat.souls[Camps.Blue].flatMap(({ caster }) => caster.bigSkills);
  bigSkills.forEach(({ cfg }, slot) => {
    const name = VQSkillClientTbl.getCfg(cfg.raw.id)?.name ?? cfg.raw.id;
    const isWanted = editor.inputs.some(
      ({ frame, input }) => frame === combat.turn && input === TurnInput.CastBigSkill1 + slot,
    );
    const sign = isBigSkillCanCast(player, slot) ? "" : "（未就绪）";
    if (duiSelect(`${name}${sign}§${slot}`, isWanted)) castBigSkill(editor, slot);
  });
}

/** A click goes there. */
export function editTurns(editor: GEditor, rc: Rect): void {
  const { mode, player, turnTexts } = editor;
  duiBeginGroup("turns", rc, editor.turnsOffset);
  titleLabel("每一手");
  // Ending a replay clears the player but leaves mode and texts as they were, so the player is
  // asked for too.
  if (mode === EditorMode.Replay && player)
    turnTexts.forEach((lines, at) => {
      const turn = at + 1;
      const text = `${turn}　${lines.join("　") || "没有动作"}`;
      // The turn number counts towards the 38 letters: a text of 41 is cut to its first 38 and an
      // ellipsis.
      const title = text.length > TITLE_LETTERS ? `${text.slice(0, TITLE_LETTERS)}…` : text;
      // A click on the turn already on screen starts the replay over and hurries back to it, as
      // goToTurn takes a turn that has begun for one that has passed.
      if (duiSelect(`${title}§${turn}`, player.globalTurnIndex === turn)) goToTurn(editor, turn);
      duiNextLine();
    });
  duiEndGroup();
}

export function editRecorded({ inputs, inputsOffset }: GEditor, rc: Rect): void {
  duiBeginGroup("inputs", rc, inputsOffset);
  titleLabel("记下的操作");
  // Goes over a copy, because a deletion shortens the list itself and the entry after it would be
  // skipped.
  for (const entry of [...inputs]) {
    const { frame, input } = entry;
    if (duiButton(`删除§${frame}`)) inputs.splice(inputs.indexOf(entry), 1);
    const name = input === TurnInput.AutoCast ? "自动" : `大招${input}`;
    // Frames count the turns done before the input, so frame 3 is shown as turn 4.
    duiLabel(`第${frame + 1}手　${name}`);
    duiNextLine();
  }
  duiEndGroup();
}
