/*
 * Connects the left side of the screen to the rest of the game: taps on the head, the power button
 * and the icons lead to windows, red dots and fly targets hang on them, and a toast tells of
 * achievements. The wiring is done in onAwake; onEnable then listens for events and paints head
 * and power. The icons belong to the entrance object made in wireIcons, so getEntrance has nothing
 * to give before that or after onDestroy. The toast runs from popAchievement through placeToast,
 * while a timer keeps it clear.
 */
import { timer, type UIObject, uiRoot } from "../../../../../engine";
import { FunctionOpenType } from "../../../../message/enums";
import type { UI_VQMainFunction } from "../../../../res/ui/VQMainFunction";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, NextViews, UINameConst } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { VQAchievementTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { EntranceFrom } from "../../../VQDefines";
import { JumpView } from "../../jump/JumpView";
import { clearPlace } from "../../VQFloatPromptItem/clearPlace";
import { VQFloatPromptCtrl } from "../../VQFloatPromptItem/VQFloatPromptCtrl";
import { FlyItemType, VQFlyMgr } from "../../VQFly/VQFlyMgr";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { TaskView } from "./TaskView";
import { VQMainFunctionEntrance } from "./VQMainFunctionEntrance";

const { FreePower, Partner, Daily, Achievement, PlayerLv } = FunctionOpenType;
const { DailyExplore, MojinNote, exploreChapterBox } = FunctionOpenType;

/** What the head and the power follow. */
const PLAYER_EVENTS = [
  EventName.INIT_SELFSETOVER,
  EventName.VQ_ROLE_GRADE_CHANGED,
  EventName.VQ_COMBAT_POWER_CHANGED,
  EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
];

/** The achievement's toast stands under the hero: above him come the gains of the same deed. */
const TOAST_PLACE = 1080;
/**
 * Handed to clearPlace with each wished top. Like TOAST_PLACE it is measured for the plate, not
 * for the whole toast.
 */
const TOAST_REACH = [380, 1330] as const;
/** What comes up later may need its place. */
const TOAST_LOOK_MS = 100;

/** The player's head, the left side and the task line, of the main screen and of the camp site. */
export class VQMainFunctionView extends FUIBase<UI_VQMainFunction> {
  _entrance: VQMainFunctionEntrance | undefined = undefined;
  readonly taskView = new TaskView();

  constructor(private readonly from = EntranceFrom.Main) {
    super();
  }

  /**
   * Used for registering and for unregistering alike, so it must name the same ids both times.
   */
  getOpenArr(): FunctionOpenType[] {
    return [
      FreePower,
      Partner,
      Daily,
      Achievement,
      PlayerLv,
      DailyExplore,
      MojinNote,
      exploreChapterBox,
    ];
  }

  /** Its icons learn of their functions by themselves. */
  setOpenState(id: number, open: boolean): void {
    // popAchievement gives up on an invisible toast, so this also keeps toasts away while the
    // function is closed.
    if (id === Achievement) this.ui.m_achievement.visible = open;
  }

  /** The achievements and the diary are tabs behind the tasks. */
  getEntrance(id: number): UIObject | undefined {
    return this._entrance?.getEntrance(id === Achievement || id === DailyExplore ? Daily : id);
  }

  popAchievement(id: number): void {
    const toast = this.ui.m_achievement;
    const row = VQAchievementTbl.getCfg(id);
    if (!toast.visible || !row) return;
    ResManager.getFguiRes(toast.m_effect, "VQEffectTaskAdventure", "Effect");
    toast.m_desc.text = row.desc;
    // A second achievement may come while the toast is still up. It takes the toast over: the
    // running animation is stopped, then the plate goes back to 1080 and the animation starts
    // again.
    toast.m_t0.stop(true);
    this.placeToast(TOAST_PLACE);
    // Lives as long as the animation, whose end callback clears it.
    timer.loop(TOAST_LOOK_MS, this, this.keepToastClear);
    toast.m_t0.play(() => {
      toast.m_effect.url = "";
      timer.clear(this, this.keepToastClear);
    });
  }

  refreshRank(_data?: unknown): void {
    this.ui.m_desc.text = "";
  }

  override onAwake(): void {
    const { ui } = this;
    const red = VQReddotConst;
    this.wireIcons();
    ui.m_head.setClick(() => JumpView.openFrom(ui.m_head, UINameConst.VQRoleView));
    ui.m_btn_power.setClick(() => JumpView.openFrom(ui.m_btn_power, UINameConst.VQFormationView));
    NextViews.ins.addEntrance(ui.m_btn_power, () => UINameConst.VQFormationView);
    VQReddotManager.ins.bindReddot(ui.m_headRed, red.rolePage);
    VQReddotManager.ins.bindReddot(ui.m_powerRed, red.formation);
    this.taskView.wrap(ui.m_task);
    VQFlyMgr.inst.setTarget(FlyItemType.AdventureTask, ui.m_task.m_icon);
    VQFlyMgr.inst.setTarget(FlyItemType.Artifact, ui.m_head);
    VQFlyMgr.inst.setTarget(FlyItemType.Role, ui.m_head);
    VQFlyMgr.inst.setTarget(FlyItemType.Formation, ui.m_btn_power);
    // Comes last, so that whatever is called back on this view finds its icons and its entrance
    // ready.
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, this.getOpenArr());
  }

  override onEnable(): void {
    for (const event of PLAYER_EVENTS) E.ins.on(event, this, this.refreshPlayer);
    E.ins.on(EventName.VQ_ACHIEVEMENT_REACHED, this, this.popAchievement);
    // Changes from before the listening went unheard, so the values are fetched once by hand.
    this.refreshPlayer();
    this.taskView.enable();
    this._entrance?.onEnable();
  }

  override onDisable(): void {
    this.taskView.disable();
  }

  override onDestroy(): void {
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, this.getOpenArr());
    this.taskView._onDestroy();
    this._entrance?.onDestroy();
    this._entrance = undefined;
  }

  /** It does not run from each figure that walks by, nor from a window that covers it. */
  private keepToastClear(): void {
    const { ins: windows } = FGUIManager;
    // The toast looks for a new place only when the panel on top holds this view. With no active
    // panel it stays where it is, too.
    if (!windows.getActivePanel(windows.topPageName)?.ui.contains(this.ui)) return;
    const toast = this.ui.m_achievement;
    const { y, width } = toast.m_plate;
    // The wish is where the plate stands now, not 1080 again. With the toast at 1040 and its plate
    // at 40 the wish is 1080, and if clearPlace answers 1080 the toast stays at 1040.
    this.placeToast(toast.y + y, (uiRoot.width - width) / 2);
  }

  private placeToast(wished: number, left?: number): void {
    const toast = this.ui.m_achievement;
    const { m_plate: plate } = toast;
    // Its light reaches far beyond it, and is in nobody's way.
    toast.visible = false;
    // The answer is for the plate, so the plate's offset is taken off: 1000 with an offset of 40
    // puts the toast at 960. The toast ends visible whatever it was before, which is why
    // popAchievement looks at that first.
    const top = clearPlace(wished, plate, TOAST_REACH, left, VQFloatPromptCtrl.ins.places);
    toast.set({ visible: true, top: top - plate.y });
  }

  /**
   * Achievement and DailyExplore are in getOpenArr but get no icon here, as getEntrance sends them
   * to Daily's.
   */
  private wireIcons(): void {
    const { ui } = this;
    const red = VQReddotConst;
    const icons = (this._entrance = new VQMainFunctionEntrance(ui.m_entrance, this.from));
    // The first functions show their lock; later ones appear when they open.
    const showsLocked = true;
    icons._addProxy(ui.m_daily, {
      openType: Daily,
      leadsTo: 1212,
      reddotName: red.task,
      showsLocked,
    });
    icons._addProxy(ui.m_playerLv, {
      openType: PlayerLv,
      leadsTo: 1213,
      reddotName: red.playerLv,
      showsLocked,
    });
    icons._addProxy(ui.m_partner, {
      openType: Partner,
      leadsTo: 1218,
      reddotName: red.dogFriendshipPresent,
      // At the camp the partners sit at their fire.
      condition: () => this.from === EntranceFrom.Main,
    });
    icons._addProxy(ui.m_freePower, {
      openType: FreePower,
      leadsTo: 1319,
      reddotName: red.hangUpBun,
    });
    icons._addProxy(ui.m_mojin, { openType: MojinNote, leadsTo: 1328, reddotName: red.mojin });
    icons._addProxy(ui.m_chapterBox, {
      openType: exploreChapterBox,
      leadsTo: 1395,
      reddotName: red.chapterBox,
    });
  }

  /**
   * One handler for all of PLAYER_EVENTS: it takes nothing from the event and reads everything
   * anew.
   */
  private refreshPlayer(): void {
    const { m_head: head, m_power: power } = this.ui;
    head.showSelfHeadIcon(false, false);
    head.levelText = `${DC.getShipGrade()}级`;
    power.setVars({ power: StringUtils.convertNum(DC.getHeroPower()) });
  }
}
