import type { UIObject } from "../../../../engine";
import { MainBottomBtnEm } from "../../../message/enums";
import type { Reason } from "../../../message/reason";
import { game } from "../../game";
import { isMidFight } from "../../manager/busy";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  MainViewData,
  tellReason,
  UINameConst,
} from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { VQGamePanelTbl } from "../../tbl";
import { endFight, makeWay, overFight } from "../combat/fightFlow";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { whyNotEnter } from "../VQGuildWorld/mayEnter";

const EXPLORING = 1211;
const BOSSES = 1376;

/** Before any boss is wanted, those of the story count. */
const isTooEarlyForBosses = (id: number): boolean =>
  id === BOSSES && !VQFunctionOpenMgr.ins.isOpen(VQGamePanelTbl.getCfg(id)?.funid ?? 0);

/** The guild's map and the dice board are scenes, whatever opens over them. */
const takesScene = ({ mainv, data }: VQGamePanelTbl): boolean =>
  mainv === MainBottomBtnEm[MainBottomBtnEm.Guild] ||
  data[0] === UINameConst.ExpeditionMainView.uiName;

/** The guild's modes have conditions of their own. Whoever has no guild hears first of that. */
const whyNoMode = ({ data: [name] }: VQGamePanelTbl): Reason =>
  VQGuildMgr.ins.inGuild ? whyNotEnter(String(name)) : undefined;

/** Takes the player to a function by its row of `VQGamePanel`. */
export class JumpView {
  /** A function that is still closed shows its hint instead. `place` takes that of the row's page. */
  static jump(id: number, _flag = true, place?: number): void {
    const row = VQGamePanelTbl.getCfg(id);
    if (!row) return console.warn(`VQGamePanel has no row ${id}`);
    if (isTooEarlyForBosses(id)) return JumpView.jump(EXPLORING);
    if (!JumpView.mayJump(id)) return;
    leaveResults();
    PopupCtrl.ins.leave();
    const [name, args] = row.data;
    const open = () => JumpView.openNamed(String(name), place ?? args);
    const page = MainBottomBtnEm[row.mainv as keyof typeof MainBottomBtnEm];
    const windows = FGUIManager.ins;
    const hasBar = windows.getActivePanel(UINameConst.VQMainBottomView.uiName);
    if (page === undefined || !hasBar) return open();
    const view = JumpView.viewOf(id);
    const { VQMainView, VQMainCampsiteView, VQGuildWorldView, ExpeditionMainView } = UINameConst;
    const isOutsider = page === MainBottomBtnEm.Guild && !VQGuildMgr.ins.inGuild;
    if (isOutsider) game.FloatEffect?.upItems("请先加入探宝团");
    // The bar opens what belongs there: for whoever has no guild the list of them.
    if (isOutsider || view === VQGuildWorldView)
      return void E.ins.event(EventName.VQ_GO_PLAY_PLAY_GUILD);
    if (view === VQMainView || view === VQMainCampsiteView) {
      // The page may bring the loading screen, over which nothing is left.
      JumpView.clearTheView();
      return void E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, page);
    }
    // The page under a window that is open may be the scene on which it stands.
    if (view && windows.getActivePanel(view.uiName)) return open();
    // The dice board is drawn on the exploration's page only.
    if (page !== MainBottomBtnEm.TanBao) windows.closePanel(ExpeditionMainView.uiName);
    // Its files come while the page is built.
    if (view) void windows.preload(view);
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [page, open]);
  }

  /** For `offer`: why a jump leads nowhere now. */
  static whyNot(id: number): Reason {
    const row = VQGamePanelTbl.getCfg(id);
    if (!row) return undefined;
    if (isTooEarlyForBosses(id)) return JumpView.whyNot(EXPLORING);
    return (
      whyNotOpen(row.funid) ?? whyStay() ?? ((takesScene(row) && whyNoScene()) || whyNoMode(row))
    );
  }

  /** Says why where he may not. */
  static mayJump(id: number): boolean {
    return VQGamePanelTbl.getCfg(id) !== undefined && unless(JumpView.whyNot(id));
  }

  /** Tells him so where he may not. */
  static mayLeave(): boolean {
    return unless(whyStay());
  }

  /** The view to which a row leads, or that has the name; for whoever prepares it. */
  static viewOf(target: number | string): UIInfo | null {
    if (typeof target === "number" && isTooEarlyForBosses(target)) return UINameConst.VQMainView;
    const name = typeof target === "string" ? target : VQGamePanelTbl.getCfg(target)?.data[0];
    return name === undefined ? null : UINameConst.getUIInfoByKey(String(name));
  }

  static openNamed(name: string, args?: unknown): void {
    const { VQMainView, VQMainCampsiteView } = UINameConst;
    const isPage = [VQMainView, VQMainCampsiteView].some(({ uiName }) => uiName === name);
    if (isPage && FGUIManager.ins.getActivePanel(name)) return JumpView.clearTheView();
    if (name === VQMainView.uiName) return;
    // The page of an activity needs that activity.
    if (VQActivityManager.ins.openNamed(name)) return;
    const view = UINameConst.getUIInfoByKey(name);
    if (!view) return console.error(`There is no view ${name}`);
    const windows = FGUIManager.ins;
    const isOpen = windows.getActivePanel(view.uiName) !== undefined;
    // It may lie under the window that sends the player here, and stays on its tab unless one is named.
    if (isOpen && args === undefined) windows.bringForward(view.uiName);
    else {
      // The board behind it does not grow with it.
      const isSeeThrough = view === UINameConst.ExpeditionMainView;
      const showAni = isSeeThrough ? enumWindowAniType.None : enumWindowAniType.Scale;
      windows.show(view, args, { showAni });
    }
  }

  /** The window grows out of the button that the player has tapped for it. */
  static openFrom(button: UIObject, { uiName }: UIInfo): void {
    MainViewData.growFrom(button, () => JumpView.openNamed(uiName));
  }

  /** Why no run can have the scene now. */
  static readonly whyNoScene = whyNoScene;

  /** Tells him so where he may not. */
  static mayEnterScene(): boolean {
    return unless(whyNoScene());
  }

  /** Begins a run that has the scene: it is drawn on the exploration's page only, and nothing stays open over it. */
  static enterScene(enter: () => void): void {
    if (!JumpView.mayEnterScene()) return;
    makeWay();
    JumpView.clearTheView();
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [MainBottomBtnEm.TanBao, enter]);
  }

  /** A page of the main screen cannot come forward: the windows over it are left, as by the player. */
  static clearTheView(): void {
    const windows = FGUIManager.ins;
    const { VQMainView, VQMainBottomView, VQAncientTombSceneView, VQGuildMapView } = UINameConst;
    // A story goes on to its end: swept away, its rest would never be told.
    const kept = [VQMainView, UINameConst.VQDialogView].map(({ uiName }) => uiName);
    // Whoever leaves the tomb finds his run again.
    const isHeld = FGUIManager.specialPanelArr.some(
      (name) => name !== VQAncientTombSceneView.uiName && windows.getPanel(name),
    );
    // What the exploration fights under his windows goes on there, and is what he comes to see.
    const isOverFight = FGUIManager.isFight() && !overFight().isActiveOpen;
    if ((FGUIManager.isFight() && !isOverFight) || isHeld) return;
    const names = windows.pageNameOrderList;
    for (const name of names.slice(names.indexOf(VQMainBottomView.uiName) + 1).reverse()) {
      const view = windows.getActivePanel(name);
      if (!view || view.uiInfo?.overlay || kept.includes(name)) continue;
      if (isOverFight && !view.isTopLayer) continue;
      if (view.openHub) view.close();
      else view.onClosePanel();
    }
    windows.leaveLoading();
    // The guild's yard lies below the bar, as the map does that it covers.
    windows.closePanel(VQGuildMapView.uiName);
  }
}

function unless(reason: Reason): boolean {
  tellReason(reason);
  return !reason;
}

/**
 * Not out of a fight: the page would change under it. The world is the team's or the labyrinth's until
 * the run is over: after another mode's he would find no way back.
 */
function whyStay(): string | undefined {
  if (isMidFight()) return "先打完这一场，再去别处";
  const tricks = game.FakeTricksMgr?.ins;
  if (game.VQTeamCtrl?.data.fightComp && tricks?.isInTeam()) return "已经出发了，回来再说";
  return tricks?.isInRogue() ? "先从迷阵出来，再去别处" : undefined;
}

/** The room of a team would stay over any scene: he leaves it first. */
function whyNoScene(): string | undefined {
  const { VQTeamCreateView, VQTeamHallView, VQTeamMapBossHallView } = UINameConst;
  const rooms: UIInfo[] = [VQTeamCreateView, VQTeamHallView, VQTeamMapBossHallView];
  const isInRoom = rooms.some(({ uiName }) => FGUIManager.ins.getActivePanel(uiName));
  return isInRoom ? "先从队伍里出来，再去别处" : undefined;
}

const teamBattle = () => FGUIManager.ins.getActivePanel(UINameConst.VQBattleTeamView.uiName);

/** A fight stands on the screen until its result is closed, and as long no other can begin. */
function leaveResults(): void {
  const views = UINameConst;
  const results: UIInfo[] = [
    views.VQFightSettlementView,
    views.VQFightSettlementFailView,
    views.VQTeamChapterSettlementView,
    views.VQWorldBossSettlementView,
  ];
  for (const { uiName } of results) {
    if (!FGUIManager.ins.getActivePanel(uiName)) continue;
    // The auto challenge does not call him back from where he goes.
    if (game.VQFightMgr) game.VQFightMgr.startAuto = false;
    FGUIManager.ins.closePanel(uiName);
  }
  // This one has its result on its own screen.
  if (teamBattle()?.ui.m_settlement.visible) endFight();
}

declare module "../../game" {
  interface Game {
    JumpView: typeof JumpView;
  }
}
game.JumpView = JumpView;
