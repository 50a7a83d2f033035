/*
 * Shows the tower's storeys with the hero, the lineup and the treasures held, and leads from a
 * tapped way into a fight. Everything is drawn from Utils.tower, and server events call for
 * redraws. A challenge first waits for a lineup that is still being sent, then for treasures not
 * yet picked, and only then opens the fight panel. While a fight runs, beforeFight holds updates
 * back; on return the page redraws at once and lets the hero climb from where he stood.
 */
import {
  clamp,
  type DisplayNode,
  Ease,
  NodeEvent,
  type Pointer,
  stage,
  timer,
  type Tween,
  tweenMs,
  type UIObject,
} from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import {
  type BuffCell,
  type LineupCell,
  STOREY_HEIGHT,
  type StoreyItem,
  type UI_VQPetTowerContent1,
  type WayCell,
} from "../../../res/ui/PetTower";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { PetTowerSettingTbl as Settings, PetTowerTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { pendingStoreys, wayOf } from "./rules";
import { bayX, cellsOf, passedCell, showStorey } from "./storeyLook";
import { healthPercent, heldTreasure, showBuffCell, showLineupCell } from "./towerCells";
import { openWaitingOffer } from "./openWaitingOffer";
import { VQPetTowerUtils as Utils } from "./VQPetTowerUtils";

const CLIMB_MS = 700;
const HERO_SCALE = 0.95;
/** From the tapped cell or chest to its pop-up. */
const DESC_OFFSET = { x: 0, y: 80 };
const REWARD_OFFSET = { x: -320, y: 30 };

export enum EditUnit {
  Deploy = 1,
  Treasure = 2,
}

/** The storeys, the lineup and the treasures held. */
export class VQPetTowerContent1 extends FUIBase<UI_VQPetTowerContent1> {
  /** From the gate up, so that a storey's position is its number. The list draws them from its foot. */
  showTblList: PetTowerTbl[] = [PetTowerTbl.TEMP, ...PetTowerTbl.getAllCfg()];
  /**
   * The hero's latest climb, kept so that onDestroy can stop it.
   */
  lastTween: Tween | undefined;

  /** Where the hero stood when the fight began. The page waits with its news until that is over. */
  private beforeFight: { layer: number; x: number } | undefined;

  /** The way into which a confirmed lineup leads. */
  private wantedWay = 1;

  /** The storey to which the list has been scrolled: from there on it is the player's. */
  private shownLayer: number | undefined;

  /**
   * With `layerAni` the list glides to the new storey instead of jumping. An unchanged layer is
   * not scrolled to again, so the player's own scrolling survives a redraw.
   */
  refresh(layerAni = false): void {
    if (this.destroyed || this.ui.isDisposed) return;
    const { m_list_layer, m_box_battle, m_box_setting, m_box_treasure } = this.ui;
    const { start, layer } = Utils.tower;
    m_box_battle.visible = m_box_setting.visible = !start;
    m_box_treasure.visible = start;
    // The storeys must be in the list before it can be scrolled to one of them.
    this.onPetTowerTreasure();
    if (this.shownLayer === layer) return;
    this.shownLayer = layer;
    // First the hero's storey, so that he is in view below the next.
    if (!layerAni) m_list_layer.scrollToView(this.itemIndex(layer - 1));
    m_list_layer.scrollToView(this.itemIndex(layer), layerAni);
  }

  refreshTime(): void {
    const midnight = DateUtil.getTodayZeroSec() + SECONDS_PER_DAY;
    // Both terms are in seconds, as the server's time is divided by 1000. Ten seconds before
    // midnight this gives 10.
    const seconds = Math.floor(midnight - ServerTime.serverMS / 1000);
    this.ui.m_lab_desc1.text = `[color=#ffffff]${DateUtil.timeCountDown1(seconds)}[/color]后活动刷新`;
  }

  onPetTowerTreasure(): void {
    // Setting the count again also redraws the storeys, and with them chests and hero.
    this.ui.m_list_layer.numItems = this.showTblList.length;
    this.refreshFoot();
  }

  /**
   * A setting without a value gives an empty list.
   */
  private refreshFoot(): void {
    const { ui } = this;
    ui.m_list_pet.numItems = Settings.onbattle ?? 0;
    ui.m_list_buff.numItems = Settings.bufflimit ?? 0;
    ui.m_btn_treasure.m_red.visible = pendingStoreys(Utils.tower).length > 0;
  }

  onBuffRender(slot: number, cell: BuffCell): void {
    showBuffCell(cell, slot);
  }

  onBuffClick(cell: BuffCell): void {
    // An empty slot has no treasure, and no pop-up opens.
    const row = heldTreasure(this.ui.m_list_buff.indexOfCell(cell));
    if (!row) return;
    this.ui.m_lab_treasureDesc.text = row.desc;
    this.popUp(this.ui.m_box_treasureDesc, cell, DESC_OFFSET);
  }

  onPetUpRender(slot: number, cell: LineupCell): void {
    // A slot past the last pet gives undefined, which showLineupCell receives in place of a copy.
    const pet = Utils.tower.pets.at(slot);
    showLineupCell(cell, pet && new DeputyGS2C().copydata(pet), healthPercent(slot));
  }

  showReward(item: StoreyItem, row: PetTowerTbl): void {
    // With rewardLayer 5, storey 5 counts as claimed and storey 6 does not.
    this.ui.m_list_reward.show(row.showreward, { claimed: row.storey <= Utils.tower.rewardLayer });
    this.popUp(this.ui.m_box_reward, item.img_box, REWARD_OFFSET);
  }

  onStageUp({ target }: Pointer): void {
    if (this.destroyed) return;
    const { m_box_reward, m_box_treasure, m_box_treasureDesc } = this.ui;
    // A chest is left out because its own click shows this box; hiding it here would interfere
    // with that.
    if (!m_box_reward.contains(target) && !isOnChest(target)) m_box_reward.visible = false;
    if (!m_box_treasure.contains(target)) m_box_treasureDesc.visible = false;
  }

  /** Where the hero sets out for the storey at this position; none while that item is out of view. */
  getLastTargetCell(position: number): WayCell | undefined {
    // One below the given position: for position 6 it is storey 5, whose passed way is his
    // starting point. Position 0 has nothing below and gives undefined.
    const row: PetTowerTbl | undefined = this.showTblList[position - 1];
    const item = row && this.ui.m_list_layer.cellAt(this.itemIndex(position - 1));
    return item && cellsOf(item)[passedCell(row)];
  }

  /** He does not stand where a monster still does. */
  async showPlayer(
    row: PetTowerTbl,
    _position: number,
    group: number,
    parent: WayCell,
  ): Promise<void> {
    const { skinCloth, skinWeapon, skinWing } = DC.selfVo;
    // The name is made of what he wears, so a figure in the same outfit is recognised and not
    // loaded again.
    const name = `${skinCloth}_${skinWeapon}_${skinWing}`;
    const { m_pos: place } = parent;
    const childNamed = (wanted: string) => place.children.find((child) => child.name === wanted);
    if (childNamed(name)) return;
    // What he wore before goes.
    for (const child of place.children) if (!child.name.startsWith("monster_")) child.destroy();
    const figures = await showLocalPlayer(place, HERO_SCALE, true);
    // Looked up after the wait, since the monster may have been put there while the figures
    // loaded.
    const monster = childNamed(`monster_${wayOf(row, group)?.monster}`);
    for (const figure of figures) {
      // A destroyed figure leaves no name behind, so a later call tries again, when the monster
      // may be gone.
      if (monster) figure.destroy();
      else figure.name = name;
    }
    if (monster) place.addChild(monster);
  }

  onEditUnit(type: EditUnit): void {
    if (type === EditUnit.Deploy)
      return void FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTowerDeploy);
    if (pendingStoreys(Utils.tower).length === 0) return;
    // If a fight is waiting for its lineup, the call goes the same way as a closing deploy view,
    // so leadOnToFight gets its turn.
    if (Utils.tower.start || !Utils.isSettingRun) this.openPendingPick();
    else this.onPanelChanged(false, UINameConst.VQPetTowerDeploy.uiName);
  }

  /**
   * `currIndex` is the way, counted from 1. A treasure still to be picked comes first, and the
   * fight has to be asked for again afterwards.
   */
  onFightBtnEffOver(currIndex: number, cfg: PetTowerTbl): void {
    if (this.openPendingPick()) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTowerFight, {
      args: { currIndex, cfg },
      showAni: enumWindowAniType.Scale,
    });
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_layer.itemRenderer = (index, item) => this.onLayerRender(index, item);
    ui.m_list_pet.itemRenderer = (slot, cell) => this.onPetUpRender(slot, cell);
    ui.m_list_buff.itemRenderer = (slot, cell) => this.onBuffRender(slot, cell);
    ui.m_list_buff.onClickItem(this, this.onBuffClick);
    ui.m_list_pet.onClickItem(this, () => Utils.tower.start || this.onEditUnit(EditUnit.Deploy));
    ui.m_box_setting.onClick(this, () => this.onEditUnit(EditUnit.Deploy));
    const whyNoPick = () =>
      pendingStoreys(Utils.tower).length > 0 ? undefined : "现在没有待选的宝物";
    offer(this, ui.m_btn_treasure, whyNoPick, () => this.onEditUnit(EditUnit.Treasure));
    ui.m_box_battle.onClick(this, () => this.challenge(1));
    ui.m_btn_reward.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTowerReward, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_reward.m_red, VQReddotConst.playPetTowerReceive);
  }

  override stepsAhead(): (() => void)[] {
    return [() => this.refreshFoot(), () => this.refresh()];
  }

  override onEnable(): void {
    // During a fight the update is skipped. onFightLeft draws the newest state afterwards, so
    // nothing is lost.
    E.ins.on(EventName.VQ_PET_TOWER_UPDATE, this, () => this.beforeFight ?? this.refresh());
    E.ins.on(EventName.VQ_PET_TOWER_REWARD, this, this.onPetTowerTreasure);
    E.ins.on(EventName.VQ_PET_TOWER_SET, this, () => {
      this.refresh();
      timer.frameOnce(1, this, this.leadOnToFight);
    });
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanelChanged);
    E.ins.on(EventName.EXPEDITIONVISIBLE, this, (isBack) =>
      isBack ? this.onFightLeft() : this.onFightBegun(),
    );
    GSMIns.onGranted(eCmdType.petTowerTreasure, this, this.onPetTowerTreasure);
    stage.on(NodeEvent.UP, this, this.onStageUp);
    timer.loop(1000, this, this.refreshTime);
    this.refreshTime();
    // Forgetting the storey makes the refresh below scroll to the current one at each opening.
    this.shownLayer = undefined;
    this.refresh();
  }

  override onDestroy(): void {
    this.lastTween?.stop();
    this.lastTween = undefined;
  }

  private itemIndex(position: number): number {
    const last = this.showTblList.length - 1;
    // The list runs from the top down. With four entries, position 0 is item 3 and position 3 is
    // item 0; positions outside are moved to the nearest end.
    return clamp(last - position, 0, last);
  }

  private onLayerRender(index: number, item: StoreyItem): void {
    const position = this.showTblList.length - 1 - index;
    const row = this.showTblList[position];
    const cells = cellsOf(item);
    const passed = passedCell(row);
    // The hero stands one storey below the one to be fought: with layer 6 he is at position 5.
    const heroCell = position === Utils.tower.layer - 1 ? cells[passed] : undefined;
    showStorey(item, row, heroCell);
    // Cells count from 0 and ways from 1.
    if (heroCell) void this.showPlayer(row, position, passed + 1, heroCell);
    item.img_box.setClick(() =>
      item.img_box.m_red.visible ? Utils.claimRewards() : this.showReward(item, row),
    );
    // Only the current storey can be challenged. Passing null takes the handler off cells that had
    // one before the hero moved up.
    cells.forEach((cell, at) =>
      cell.setClick(
        position === Utils.tower.layer
          ? () => cell.m_t0.play(() => this.destroyed || this.challenge(at + 1))
          : null,
      ),
    );
  }

  private challenge(way: number): void {
    // The lineup is under way to the server, and the fight follows it.
    if (Utils.isSendingSet) {
      // Kept until leadOnToFight takes it up, once nothing is being sent any more.
      this.wantedWay = way;
      Utils.isSettingRun = true;
      return;
    }
    const { pets, layer } = Utils.tower;
    // Above the last storey there is no row, and the tap does nothing.
    const row = PetTowerTbl.getCfg(layer);
    if (pets.length === 0) this.onEditUnit(EditUnit.Deploy);
    else if (row) this.onFightBtnEffOver(way, row);
  }

  /**
   * Opens the first pending pick and tells whether there was one, so that the caller can stop
   * there.
   */
  private openPendingPick(): boolean {
    const layer = pendingStoreys(Utils.tower).at(0);
    if (layer === undefined) return false;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTowerTreasure, { args: { layer } });
    return true;
  }

  /** The deploy view sends its lineup only after it has told of its closing. */
  private onPanelChanged(opens: boolean, uiName: string): void {
    if (!opens && uiName === UINameConst.VQPetTowerDeploy.uiName)
      timer.frameOnce(1, this, this.leadOnToFight);
  }

  private leadOnToFight(): void {
    // Both the closing deploy view and the confirmed lineup lead here. Whichever comes while the
    // lineup is still being sent does nothing, and the later one goes on.
    if (!Utils.isSettingRun || Utils.isSendingSet) return;
    // Cleared before the challenge, so that a second call finds nothing left to start.
    Utils.isSettingRun = false;
    this.challenge(this.wantedWay);
    this.wantedWay = 1;
  }

  private onFightBegun(): void {
    const { layer } = Utils.tower;
    const row = this.showTblList[layer - 1];
    // Taken now, because the layer may have changed by the time the fight is left.
    this.beforeFight = { layer, x: bayX(row, passedCell(row)) };
  }

  private onFightLeft(): void {
    const before = this.beforeFight;
    const { layer } = Utils.tower;
    // Cleared first, so that updates are drawn again from here on, also when no storey was won.
    this.beforeFight = undefined;
    this.refresh(true);
    if (!before || layer <= before.layer) return;
    const cell = this.getLastTargetCell(layer);
    // His cell is out of view, so there is no climb to wait for.
    if (!cell) return openWaitingOffer();
    // He is drawn in his new cell already and is only shifted back to the old place, one storey
    // lower. From x 300 to a cell at x 120 he starts with an offset of 180, which the tween brings
    // to 0.
    cell.m_pos.set({ offsetX: before.x - cell.x, offsetY: STOREY_HEIGHT });
    this.lastTween = tweenMs.to(cell.m_pos, { offsetX: 0, offsetY: 0 }, CLIMB_MS, {
      ease: Ease.cubicOut,
      // The climb may end after the page was closed, and then no offer may appear.
      onComplete: () => this.isOpening && openWaitingOffer(),
      owner: cell,
    });
  }

  /** It stays inside the page. */
  private popUp(box: UIObject, anchor: UIObject, offset: { x: number; y: number }): void {
    const onStage = anchor.localToGlobal();
    const { x, y } = this.ui.globalToLocal(onStage.x + offset.x, onStage.y + offset.y);
    box.visible = true;
    // Only x is held in. On a page 640 wide a box of 240 stays between 0 and 400.
    box.setXY(clamp(x, 0, this.ui.width - box.width), y);
  }
}

/**
 * Climbs from the touched node to the root, so a touch on any part inside a chest counts; past the
 * root it is false.
 */
function isOnChest(node: DisplayNode | null | undefined): boolean {
  return Boolean(node && (node.name === "img_box" || isOnChest(node.parent)));
}
