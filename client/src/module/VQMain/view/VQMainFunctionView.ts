import type { Callback, UIObject } from "../../../../../engine";
import { FunctionOpenType } from "../../../../message/enums";
import type { GatedEntrance, UI_VQMainFunction } from "../../../../res/ui/VQMainFunction";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase, MainViewData, NextViews, UINameConst } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { VQAchievementTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { EntranceFrom } from "../../../VQDefines";
import { JumpView } from "../../jump/JumpView";
import { FlyItemType, VQFlyMgr } from "../../VQFly/VQFlyMgr";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { playOpening, showGate } from "./gates";
import { TaskView } from "./TaskView";
import { VQMainFunctionEntrance } from "./VQMainFunctionEntrance";

const { FreePower, Partner, Daily, Achievement, PlayerLv, DailyExplore, MojinNote } =
  FunctionOpenType;

/** What the head and the power follow. */
const PLAYER_EVENTS = [
  EventName.INIT_SELFSETOVER,
  EventName.VQ_ROLE_GRADE_CHANGED,
  EventName.VQ_COMBAT_POWER_CHANGED,
  EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
];

interface Door {
  button: GatedEntrance;
  /** A row of `VQGamePanel`. */
  jump: number;
  red?: string;
  /** The first functions show their lock; later ones appear when they open. */
  showsLocked?: boolean;
}

/** The player's head, the left side and the task line, of the main screen and of the camp site. */
export class VQMainFunctionView extends FUIBase<UI_VQMainFunction> {
  _entrance: VQMainFunctionEntrance | undefined = undefined;
  readonly taskView = new TaskView();

  private readonly doors = new Map<FunctionOpenType, Door>();

  constructor(private readonly from = EntranceFrom.Main) {
    super();
  }

  getOpenArr(): FunctionOpenType[] {
    const { exploreChapterBox } = FunctionOpenType;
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

  setOpenState(id: number, open: boolean): void {
    if (id === Achievement) this.ui.m_achievement.visible = open;
    const door = this.doors.get(id);
    if (!door) return;
    // At the camp the partners sit at their fire.
    const isHere = id !== Partner || this.from === EntranceFrom.Main;
    door.button.visible = isHere && (open || !!door.showsLocked);
    showGate(door.button, open);
  }

  playOpenEffect(id: number, callback?: Callback | null): void {
    playOpening(this, id, callback);
  }

  /** The achievements and the diary are tabs behind the tasks. */
  getEntrance(id: number): UIObject | undefined {
    return this.doors.get(id === Achievement || id === DailyExplore ? Daily : id)?.button;
  }

  popAchievement(id: number): void {
    const toast = this.ui.m_achievement;
    const row = VQAchievementTbl.getCfg(id);
    if (!toast.visible || !row) return;
    ResManager.getFguiRes(toast.m_effect, "VQEffectTaskAdventure", "Effect");
    toast.m_desc.text = row.desc;
    toast.m_t0.stop(true);
    toast.m_t0.play(() => (toast.m_effect.url = ""));
  }

  refreshRank(_data?: unknown): void {
    this.ui.m_desc.text = "";
  }

  override onAwake(): void {
    const { ui, doors } = this;
    const red = VQReddotConst;
    doors
      .set(PlayerLv, { button: ui.m_playerLv, jump: 1213, red: red.playerLv, showsLocked: true })
      .set(Daily, { button: ui.m_daily, jump: 1212, red: red.task, showsLocked: true })
      .set(Partner, { button: ui.m_partner, jump: 1218, red: red.dogFriendshipPresent })
      .set(FreePower, { button: ui.m_freePower, jump: 1319, red: red.hangUpBun })
      .set(FunctionOpenType.exploreChapterBox, {
        button: ui.m_chapterBox,
        jump: 1395,
        red: red.chapterBox,
      })
      .set(MojinNote, { button: ui.m_mojin, jump: 1328, red: red.mojin });
    for (const { button, jump, red: name } of doors.values()) {
      button.onClick(this, () => {
        MainViewData.growFrom(button, JumpView.viewOf(jump));
        JumpView.jump(jump);
      });
      NextViews.ins.addEntrance(button, () => JumpView.viewOf(jump));
      if (name) VQReddotManager.ins.bindReddot(button.m_red, name);
    }
    ui.m_head.setClick(() => JumpView.openNamed(UINameConst.VQRoleView.uiName));
    ui.m_btn_power.setClick(() => JumpView.openNamed(UINameConst.VQFormationView.uiName));
    NextViews.ins.addEntrance(ui.m_btn_power, () => UINameConst.VQFormationView);
    VQReddotManager.ins.bindReddot(ui.m_headRed, red.rolePage);
    VQReddotManager.ins.bindReddot(ui.m_powerRed, red.formation);
    this.taskView.wrap(ui.m_task);
    VQFlyMgr.inst.setTarget(FlyItemType.AdventureTask, ui.m_task.m_icon);
    VQFlyMgr.inst.setTarget(FlyItemType.Artifact, ui.m_head);
    this._entrance = new VQMainFunctionEntrance(ui.m_entrance, this.from);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, this.getOpenArr());
  }

  override onEnable(): void {
    for (const event of PLAYER_EVENTS) E.ins.on(event, this, this.refreshPlayer);
    E.ins.on(EventName.VQ_ACHIEVEMENT_REACHED, this, this.popAchievement);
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

  private refreshPlayer(): void {
    const { m_head: head, m_power: power } = this.ui;
    head.showSelfHeadIcon(false, false);
    head.levelText = `${DC.getShipGrade()}级`;
    power.setVars({ power: StringUtils.convertNum(DC.getHeroPower()) });
  }
}
