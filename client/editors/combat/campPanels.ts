/** The panels of the two camps. */
import { type Rect } from "../../src/module/combat/core/rect";
import { Camps, getCol, getRow, Positions } from "../../src/module/combat/logic";
import { VQLingBaoTbl, VQMainLevelTbl } from "../../src/tbl";
import {
  curDUI,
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
import { editPropInt2, editPropInt3, editPropInt4, withFieldWidth } from "../kit/props";
import { getActorType, getUnitName } from "../kit/units";
import {
  type CampEditor,
  loadLocalPlayerData,
  loadMonsterFromLevel,
  requestUserdata,
  TalentType,
  type UnitsEditor,
} from "./camps";
import { ActorType } from "../../message/enums";

/**
 * Shared width of the level, player ID and dog stage fields, which stand in a line with other
 * widgets.
 */
const NUMBER_WIDTH = 140;

/**
 * Numbers the places of both camps in one range that starts at 1, so 0 stays free to mean that no
 * place is selected. For the camp with value 0, position 3 gives 4. The position must stay below
 * Positions.Num, or the number would run into the next camp's range.
 */
export const placeOf = (camp: Camps, pos: number): number => camp * Positions.Num + pos + 1;

/**
 * Both panels are given the same offset object, so they scroll together. The two camps draw the
 * same labels through editCampCommon, and the pushed ID is what tells their widgets apart.
 */
export function editBlueUnits(editor: UnitsEditor, rc: Rect): void {
  duiBeginGroup("units-blue", rc, editor.offset);
  duiPushID("blue");
  titleLabel("我方");
  if (duiButton("加载自身数据")) loadLocalPlayerData(editor.blue);
  editCampCommon(editor, editor.blue);
  duiPopID();
  duiEndGroup();
}

export function editRedUnits(editor: UnitsEditor, rc: Rect): void {
  duiBeginGroup("units-red", rc, editor.offset);
  duiPushID("red");
  titleLabel("对手");
  if (duiButton("加载关卡怪物")) loadMonsterFromLevel(editor.red);
  // The field is drawn after the load button, so a press on the button uses the level that was
  // stored in an earlier frame.
  const levelID = withFieldWidth(NUMBER_WIDTH, () => duiEditInt("关卡", editor.red.levelID));
  editor.red.levelID = levelID;
  duiLabel(VQMainLevelTbl.getCfg(levelID)?.name ?? "没有这一关");
  editCampCommon(editor, editor.red);
  duiPopID();
  duiEndGroup();
}

/** What both camps have. It goes on in the line of the camp's own button. */
export function editCampCommon(editor: UnitsEditor, camp: CampEditor): void {
  duiNextLine();
  prefixLabel("其他玩家的ID");
  const userID = withFieldWidth(NUMBER_WIDTH, () => duiEditInt("其他玩家", camp.userID));
  // Fetched data belong to the old ID. Were they kept, the camp would go on fighting with the
  // former player's team under the new number.
  if (userID !== camp.userID) Object.assign(camp, { userID, userdata: undefined });
  if (duiButton("获取")) requestUserdata(camp);
  if (userID)
    duiLabel(
      camp.userdata ? `由${camp.userdata.nickname}的队伍出战` : "还没有获取，由下面的单位出战",
    );
  duiNextLine();

  for (const [key, title] of CHECKERS) {
    if (duiChecker(title, camp[key])) camp[key] = !camp[key];
    duiLabel(title);
  }
  duiLabel("灵犬阶段");
  camp.dogStage = withFieldWidth(NUMBER_WIDTH, () => duiEditInt("灵犬阶段", camp.dogStage));
  duiNextLine();
  prefixLabel("英雄属性修正");
  camp.statsMod = duiEditStr("属性修正", camp.statsMod);
  duiLabel("如 ATK:100,HP:-50", curDUI().skin.group.colorBorder);
  duiNextLine();
  seperateLine();
  editUnits(editor, camp);
  seperateLine();
  editAntiques(camp);
}

export function editAntiques(camp: CampEditor): void {
  // Writes the four numbers straight back into the camp's own objects. Nothing else has to be told
  // of an edit, as the periodic save compares the whole text.
  const editAll = (title: string, antiques: CampEditor["antiques"]) =>
    antiques.forEach((antique, at) => {
      const { antiqueID, antiqueQuality, antiqueStar, antiqueLV } = antique;
      const [id, quality, star, lv] = editPropInt4(
        `${title} ${at} - ${getAntiqueName(antiqueID)}`,
        ["ID", antiqueID],
        ["品质", antiqueQuality],
        ["星级", antiqueStar],
        ["等级", antiqueLV],
      );
      antique.antiqueID = id;
      antique.antiqueQuality = quality;
      antique.antiqueStar = star;
      antique.antiqueLV = lv;
      duiNextLine();
    });
  editAll("主灵宝", camp.antiques);
  seperateLine();
  editAll("副灵宝", camp.antiqueSons);
}

function getAntiqueName(id: number): string {
  return id === 0 ? "空" : (VQLingBaoTbl.getCfg(id)?.name ?? "未知");
}

const CHECKERS = [
  ["useDog", "灵犬"],
  ["useGhost", "魂灯"],
  ["simTeam", "三路组队"],
] as const;

/** A row for each place; its button opens the list to choose from. */
function editUnits(editor: UnitsEditor, { camp, units }: CampEditor): void {
  units.forEach((unit, pos) => {
    const place = placeOf(camp, pos);
    // The rows all have the same button label, so the position goes into the ID.
    duiPushID(String(pos));
    // Pressing the selected place again puts the selection back to 0, which also takes the picker
    // off the screen.
    if (duiSelect("选", editor.selection === place))
      editor.selection = editor.selection === place ? 0 : place;
    const title = `${getRow(pos)}排${getCol(pos)}路 - ${getUnitName(unit)}`;
    const type = getActorType(unit);
    const [id, lv] = [
      ["ID", unit.id],
      ["等级", unit.lv],
    ] as const;
    if (type === ActorType.Hero || type === ActorType.Pet) {
      const values = editPropInt3(title, id, lv, ["天赋", unit.talent.stage]);
      [unit.id, unit.lv, unit.talent.stage] = values;
      const kind = type === ActorType.Hero ? TalentType.Role : TalentType.Pet;
      // Stage 0 hands the talents back to the player's own record. A hero with stage 1211 gets
      // Role, a pet with stage 3 gets Pet. Other kinds of unit skip this branch and keep the
      // talent they had.
      unit.talent.type = unit.talent.stage > 0 ? kind : TalentType.Own;
    } else [unit.id, unit.lv] = editPropInt2(title, id, lv);
    duiPopID();
    duiNextLine();
  });
}
