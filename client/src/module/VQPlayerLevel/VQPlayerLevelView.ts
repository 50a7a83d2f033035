/*
 * Compares the player's present title with the next one, lists the tasks between them, and shows
 * the look of the highest title alongside. redraw paints title, properties and tasks; task events
 * repaint the tasks alone. The one button follows the task states: it claims finished tasks first,
 * then asks for the level-up once every task is claimed. The reward event stores its data,
 * PLAY_MSG_DATA opens the level-up view with it, and the close event of that view leads to
 * onPlayAni, which shows the new values.
 */
import { itemURL } from "../../../../engine";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { NewTaskData } from "../../../message/game/PlayerLevelMsg";
import type { TitleTaskRow } from "../../../res/ui/VQPlayerLevel";
import { type PropRow, UI_VQPlayerLevelView } from "../../../res/ui/VQPlayerLevelOld";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { type AttrPair, VQPlayerLevelTbl, VQPropTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { createSpine } from "./heroSpine";
import { type Claim, claimOf, isClaimed, isFinished, sendClaim } from "./levelUpTasks";
import { PromotionPage } from "./PromotionPage";
import { propSteps, showTitleTask } from "./titleCells";

const HERO_SCALE = 1.1;

/** The pages of `m_c2`. */
enum ButtonState {
  Idle = 0,
  Claim = 1,
  LevelUp = 2,
}

/** Here a task is done by its progress alone. */
const isDone = (task: NewTaskData) => !isClaimed(task) && isFinished(task);

/** The hero beside his final look. Its button claims first, and raises the title once all is claimed. */
export class VQPlayerLevelView extends PromotionPage<UI_VQPlayerLevelView> {
  static override ui = UI_VQPlayerLevelView;

  _propData: { curProp: string; nextProp: string }[] = [];
  /** The rows shine as they are drawn. */
  _playPropEff = false;
  /** Of a level-up; it comes just ahead of the answer. */
  private reward: InventoryAddGS2C | undefined;
  /** A claim turns the button into the level-up. */
  private readonly claimLock = new MsgLock();

  protected override readonly follows = [EventName.ON_PLAYER_LV_UP];

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_lvUp.onClick(this, this.onClickLvUp);
    this.ui.m_list.itemRenderer = (index, cell) => this.itemRender(index, cell);
    // The reward is only stored when it arrives. PLAY_MSG_DATA shows it, and without a stored
    // reward that event does nothing here.
    E.ins
      .on(EventName.VQ_REFRESH_PLAYER_DATA, this, this.refreshTaskList)
      .on(EventName.PLAYER_DATA_TASK_CHANGE, this, this.refreshTaskList)
      .on(EventName.VQ_PLAYER_LEVEL_UP_REWARD, this, (reward) => (this.reward = reward))
      .on(EventName.PLAY_MSG_DATA, this, () => this.reward && this.showLevelUp(this.reward))
      .on(EventName.VQ_PLAYER_LEVEL_LVUP_CLOSE, this, this.onPlayAni);
  }

  protected override redraw(): void {
    void this.showTitle();
    this.refreshProps();
    this.refreshTaskList();
  }

  override onEnable(): void {
    this.redraw();
    const { m_finalIconBg, m_finalIcon, m_finalName } = this.ui;
    const { maxLevel } = VQPlayerLevelTbl;
    const highest = VQPlayerLevelTbl.getCfg(maxLevel);
    // Quality 1 stands in when the table has no row for the highest level, so the background
    // address stays well formed.
    m_finalIconBg.url = itemURL("VQPet", `formationBg${highest?.quality ?? 1}`);
    m_finalName.text = highest?.lv_name ?? "";
    // The second hero wears the skin of the highest level for the player's own sex, whatever the
    // present title is.
    const [url, weapon, scale] = LevelMgr.inst.getHeroSkinPathByLvSex(maxLevel, DC.selfVo.sex);
    void createSpine(url, weapon, m_finalIcon, scale * HERO_SCALE);
  }

  checkCanLvUp(): boolean {
    // True for an empty list as well, since every holds when there is nothing to test. A title
    // without tasks can therefore be raised at once.
    return this._taskDatas.every(isClaimed);
  }

  getCompletedCount(): number {
    return this._taskDatas.filter(isClaimed).length;
  }

  override checkCanCompleteTask(): Claim {
    return claimOf(this._taskDatas, isDone);
  }

  override onKeyCompleteTask(): void {
    sendClaim(this.checkCanCompleteTask());
  }

  onClickLvUp(): void {
    E.ins.event(EventName.VQ_CLICK_PLAYERLEVEL_LVUP_BTN);
    // The lock is tested before the choice below. A quick second tap after a claim would otherwise
    // find the tasks claimed and ask for a level-up the player did not mean.
    if (this.claimLock.isLock) return;
    if (this.checkCanLvUp()) return this.askLevelUp();
    this.claimLock.addLock();
    this.onKeyCompleteTask();
  }

  onClickTaskItem(cell: TitleTaskRow): void {
    const task = this._taskDatas[this.ui.m_list_task.indexOfCell(cell)];
    // The row claims its own task alone, and only if it is done. A cell that is not in the list
    // gives no task, so nothing matches.
    sendClaim(claimOf(this._taskDatas, (one) => one === task && isDone(one)));
  }

  refreshTaskList(): void {
    const { ui, _taskDatas: tasks } = this;
    ui.m_list_task.setData(tasks, (task, cell) =>
      showTitleTask(cell, task, isDone(task), () => this.onClickTaskItem(cell)),
    );
    if (this._isMaxLevel) ui.m_done.text = "已是最高头衔";
    else ui.m_done.setVars({ done: this.getCompletedCount(), all: tasks.length });
    ui.m_btn_lvUp.visible = !this._isMaxLevel;
    ui.m_red.visible = this.checkCanLvUp() && !this._isMaxLevel;
    const whenClaimed = this.checkCanLvUp() ? ButtonState.LevelUp : ButtonState.Idle;
    // A finished task outranks the rest, so the button offers the claim first. With tasks still
    // open and none finished it is idle, and with all claimed it offers the level-up.
    ui.m_c2.selectedIndex = tasks.some(isDone) ? ButtonState.Claim : whenClaimed;
  }

  itemRender(index: number, cell: PropRow): void {
    const { curProp, nextProp } = this._propData[index];
    cell.m_curProp.text = curProp;
    // Page 1 of m_c1 is for the highest title, page 0 for the others.
    cell.m_c1.selectedIndex = Number(this._isMaxLevel);
    cell.m_nextProp.text = nextProp;
    if (this._playPropEff) cell.m_t0.play();
  }

  convertProp([key, value]: AttrPair): string {
    const row = VQPropTbl.getCfg(key);
    if (!row) return "";
    const whole = Math.floor(value);
    // Values with the unit "%" are kept in hundredths of a percent and cut to a whole number
    // first: 1250.7 becomes 1250 and reads 12.5%. Other values lose just their fraction, so 78.9
    // reads 78. An unknown key has already given an empty string.
    return `${row.name}+${row.unit === "%" ? whole / 100 : whole}${row.unit ?? ""}`;
  }

  async onPlayAni(): Promise<void> {
    await this.showTitle();
    // The page may have been closed while the hero was loading, and its ui must not be touched
    // after that.
    if (this.destroyed) return;
    this.ui.m_t0.play();
    // The flag is up only around refreshProps, so that later redraws stay still. This relies on
    // itemRender running while numItems is being set.
    this._playPropEff = true;
    this.refreshProps();
    this._playPropEff = false;
    this.refreshTaskList();
  }

  private async showTitle(): Promise<void> {
    const { m_name, m_iconBg, m_icon } = this.ui;
    m_name.text = this._curCfg.lv_name;
    m_iconBg.url = itemURL("VQPet", `formationBg${this._curCfg.quality}`);
    await showLocalPlayer(m_icon, HERO_SCALE);
  }

  private refreshProps(): void {
    const { m_step, m_list } = this.ui;
    m_step.visible = !this._isMaxLevel;
    m_step.setVars({ name: this._nextCfg.lv_name });
    // _propData has to be replaced before numItems is set, because itemRender reads it by index.
    this._propData = propSteps(this._curCfg, this._nextCfg).map(([now, then]) => ({
      curProp: this.convertProp(now),
      nextProp: this.convertProp(then),
    }));
    m_list.numItems = this._propData.length;
  }
}
