/** The role view, settings, looks, head titles and advice. */
import { tap, tapText } from "../../engine";
import { SkillPos } from "../message/enums";
import { SkillMSG } from "../message/game/SkillMSG";
import { OneTitleData } from "../message/game/TitleMsg";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQBeStrongCtr } from "../src/module/VQBeStrong/VQBeStrongCtr";
import { VQHeadTitleCtr } from "../src/module/VQHeadTitle/VQHeadTitleCtr";
import { ServerTime } from "../src/utils/ServerTime";
import { FightSettlementType } from "../src/VQDefines";
import { type GameOptions, inGame, play, until } from "./scene";

/**
 * A player with enough in stock to fill the views: one of each of seven items and 20 of item 401.
 */
const collector: GameOptions = {
  cLv: 10,
  stock: { 7603: 1, 7613: 1, 7632: 1, 7502: 1, 7512: 1, 7522: 1, 7701: 1, 401: 20 },
};

/**
 * Opens the role view and taps its way down. Each text is awaited before it is tapped, because a
 * later one may appear only through the tap before it: `visit("称号", "分类", "成就")` goes three steps
 * deep, and `visit()` stays on the first page.
 */
async function visit(...taps: string[]): Promise<void> {
  JumpView.openNamed(UINameConst.VQRoleView.uiName);
  for (const text of taps) {
    await until(text);
    await play(900);
    tapText(text);
  }
  await play(1200);
}

export const VQRoleView = inGame(() => visit(), collector);
export const roleLevelTab = inGame(() => visit("头衔"), collector);
export const roleSkills = inGame(async () => {
  const skill = (id: number, pos: SkillPos, equip: number) => SkillMSG.with({ id, pos, equip });
  // Job and skills are set before the view opens. The four skills share one position and just the
  // first is equipped, so the other three are there to change to.
  DC.selfVo.job = 7005;
  DC.selfVo.skillArr.push(
    skill(62961, SkillPos.Skill12, 1),
    skill(63825, SkillPos.Skill12, 0),
    skill(62963, SkillPos.Skill12, 0),
    skill(62964, SkillPos.Skill12, 0),
  );
  await visit("更换");
});
export const VQSettingMainView = inGame(() => visit("设置"), collector);
export const VQChangeNameView = inGame(() => visit("设置", "改名"));
export const VQInterfaceMainView = inGame(() => visit("形象"), collector);
export const headFrames = inGame(() => visit("形象", "头像框"), collector);
export const chatFrames = inGame(() => visit("形象", "聊天框"), collector);
export const VQHeadTitleNewView = inGame(() => visit("称号"), collector);
export const VQHeadTitleView = inGame(() => visit("称号", "分类", "成就"), collector);
export const VQHeadTitleLimitView = inGame(async () => {
  // `left` is in seconds from the present server time, so the title's end moves with the clock.
  // Below, -5 has already run out, 400,000 leaves about 4.6 days and 9000 leaves 2.5 hours.
  const title = (cfgId: number, left: number) =>
    OneTitleData.with({ cfgId, eT: ServerTime.serverTime + left });
  DC.selfVo.titleData.oneArr.push(title(201, -5), title(102, 400_000), title(203, 9000));
  VQHeadTitleCtr.ins.startPopup();
  await until("限时称号");
  await play(600);
});
export const VQToStrongPowerView = inGame(async () => {
  // Asks for twice the player's own power, so the warning holds whatever that power is.
  VQBeStrongCtr.openBeStrongWarn(DC.selfVo.combatPower * 2);
  await until("战力不足");
  await play(600);
}, collector);
export const defeatAdvice = inGame(async () => {
  const lost = { type: FightSettlementType.Other, isWin: false };
  // The payload is a pair: true to open the view, then the result. `isWin: false` leads to the
  // failure view awaited below.
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [true, lost]);
  const { uiName } = UINameConst.VQFightSettlementFailView;
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(uiName));
  await play(900);
  // The two cells are tapped in turn with a pause between, and the picture is taken after the
  // second.
  tap(ui.m_tree.cells[0]);
  await play(300);
  tap(ui.m_tree.cells[1]);
  await play(900);
}, collector);
