/** Buttons that can do nothing just now. */
import { tapText } from "../../engine";
import { FunctionOpenType } from "../message/enums";
import { FGUIManager, type UIInfo, UINameConst } from "../src/manager/FGUI";
import { DC } from "../src/manager/DataCenter";
import { FakePlaySLGMgr } from "../src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VQFunctionOpenMgr } from "../src/module/VQFunctionOpen/VQFunctionOpenMgr";
import { SLGArmyMgr } from "../src/module/VQGuildWorld/mgr/SLGArmyMgr";
import { SLGEventMgr } from "../src/module/VQGuildWorld/mgr/SLGEventMgr";
import { VQGuildSLGDataMgr } from "../src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQDailyLevelSettingTbl } from "../src/tbl";
import { ServerTime } from "../src/utils/ServerTime";
import { inGame, play, until } from "./scene";

const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true };
const views = UINameConst;

/**
 * Returns only when the panel counts as active and 1500 more have been played, so a scene that
 * ends here shows the view standing rather than coming in.
 */
const open = async (view: UIInfo) => {
  FGUIManager.ins.createOrOpenPanel2(view);
  await until(() => FGUIManager.ins.getActivePanel(view.uiName));
  await play(1500);
};

/** As for somebody who is not as far yet. */
function close(...ids: number[]): void {
  // Puts a filtered copy in place of the list, so an id that is not open changes nothing. The
  // scenes here call it before they open their view, which then meets the shortened list.
  const { ins } = VQFunctionOpenMgr;
  ins.openIdArr = ins.openIdArr.filter((id) => !ids.includes(id));
}

export const closedDailyLevels = inGame(async () => {
  // Rows without a funid add nothing to the list, and the slice keeps the first id open: of 5, 6
  // and 7, just 6 and 7 are closed. It goes by position, so a later repeat of the first id would
  // close that one too.
  close(
    ...VQDailyLevelSettingTbl.getAllCfg()
      .flatMap(({ funid }) => funid ?? [])
      .slice(1),
  );
  await open(views.VQDailyLevelChallengeView);
}, MEMBER);

export const closedDoors = inGame(async () => {
  const { HeadTitle, Fashion, Cultivation, RoleFate } = FunctionOpenType;
  close(HeadTitle, Fashion, Cultivation, RoleFate);
  await open(views.VQRoleTabView);
}, MEMBER);

/** No charge in the radar, no call left, and the competition is still to come. */
export const tiredInTheCountry = inGame(async () => {
  await until(() => !FGUIManager.ins.getPanel(views.VQExploreLoadingView.uiName));
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  // The empty count is stamped with the present server time, so no time has passed since it was
  // taken.
  Object.assign(SLGEventMgr.ins, { _radarNum: 0, _radarNumLastTime: ServerTime.serverTime });
  SLGArmyMgr.ins._zhaohuanCount = 0;
  await play(2500);
}, MEMBER);

export const restingModes = inGame(async () => {
  await until(() => VQGuildSLGDataMgr.ins.events.length > 0);
  close(FunctionOpenType.GuildWonder);
  await open(views.VQGuildWorldModuleView);
}, MEMBER);

export const spentArena = inGame(async () => {
  Object.assign(DC.selfVo.arenaData, { buyTimes: 99, challengeTimes: 0 });
  await open(views.VQArenaChallengeListViewNew);
}, MEMBER);
