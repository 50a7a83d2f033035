/*
 * Shows the door of the current layer and plays each dig that the server has answered. A tap sends
 * the dig through VQDifengCtr, and the answer comes back as an event to onDigMsgBack. A plain
 * knock is one animation, while a break is two, the last knock and then the fall, chained by
 * onAniStopCB. During a break _isCanClick is false, which holds back both further digs and
 * redraws, because the data already describe the next door. What lay behind the door is presented
 * when the fall has ended, or by onEnable if the player left the tab meanwhile.
 */
import { chance, Skeleton, SkeletonEvent } from "../../../../../engine";
import { UI_VQBigWorldCaveView } from "../../../../res/ui/VQDifeng";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { SoundUtils } from "../../../manager/SoundUtils";
import { SpineSlotChangeMgr } from "../../../manager/SpineSlotChangeMgr";
import { type ItemPair, VQExploreSideEventDixueTbl } from "../../../tbl";
import { showLocalPlayer } from "../../../utils/VQViewUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { doorHp, isChestEarned, isDugOut } from "../rules";
import { DifengChange, VQDifengCtr } from "../VQDifengCtr";

const DOOR_URL = "dynamic/skin/altar/dixue/dz_ui_dixiadongfu02";
const DOOR_FOLDER = "dynamic/ui/VQExplore/dixue/";
const DOOR_SCALE = 1.4;
const BRONZE = 3;
const [KNOCK_SOUND, BRONZE_SOUND] = [30032, 30033];

/** The door of the layer that the player has reached, and his knocks at it. */
export class VQBigWorldCaveView extends FUIBase<UI_VQBigWorldCaveView> {
  static override ui = UI_VQBigWorldCaveView;

  /**
   * False from the answer that breaks a door until its fall has been played.
   */
  _isCanClick = true;
  /**
   * The quality of the door now drawn; 0 makes the next refreshDoorQuality draw it in any case.
   */
  private _curQuality = 0;
  private _isCostItemEnough = false;
  /**
   * True while the old door falls and the next one shows behind it.
   */
  private _isNewDoor = false;
  private _isChangeTab = false;
  private door: Skeleton | undefined;
  /**
   * Presents the find of a broken door; it waits here until the fall has ended.
   */
  private followUp: (() => void) | undefined;
  /**
   * The second half of a break, run when the last knock's animation stops.
   */
  private afterAni: (() => void) | undefined;

  private get row(): VQExploreSideEventDixueTbl | undefined {
    return VQExploreSideEventDixueTbl.getCFGByMapId(
      VQDifengCtr.ins.getCurSelectWaData()?.mapid ?? 0,
    );
  }

  refresh(): void {
    const { ui, row } = this;
    const { waDatas } = VQDifengCtr.ins;
    ui.m_img_bg.url = "dynamic/ui/uibg/bg_cave2.jpg";
    if (!row || !waDatas) return;
    const cave = waDatas[row.mapId];
    const hp = doorHp(cave, row);
    ui.m_max.selectedIndex = Number(isDugOut(cave, row));
    ui.m_name.title = row.title;
    ui.m_lab_floor.text = String(cave.layer);
    // The bar shows what is left: a door of 3 after 2 knocks stands at 1 of 3.
    ui.m_progress_hp.set({ max: hp, value: hp - cave.doorAttackCount });
    ui.m_chest.title = cave.sendFinish ? "已领取" : "宝箱";
    ui.m_chest.m_red.visible = !cave.sendFinish && isChestEarned(waDatas, row);
    this.refreshStock();
  }

  /** A skeleton that cannot be loaded still plays to its end, so no break blocks the digging. */
  addDoorSk(): void {
    this.door = this.ui.m_container_sk.addChild(new Skeleton(DOOR_URL));
    this.door.scale = DOOR_SCALE;
    // This one handler ends both knocks and falls; the fields above tell it which has just played.
    this.door.on(SkeletonEvent.STOPPED, this, this.onAniStopCB);
    this.door.play("idle1_a", true);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_floatEff_reward.visible = false;
    ui.m_btn_dig.onClick(this, this.onClickDig);
    ui.m_chest.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDiFengChestView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    E.ins.on(EventName.VQ_DIG_DOOR_ONCE_DATA_CHANGE, this, this.onDigMsgBack);
    this.addDoorSk();
    void showLocalPlayer(ui.m_hero, 1.3);
  }

  override onEnable(): void {
    E.ins.on(EventName.STOCK_CHANGED, this, this.refreshStock);
    // Changes made by a dig are left out, because onDigMsgBack shows them in step with the door's
    // animation.
    E.ins.on(
      EventName.VQ_DIFENG_DATA_CHANGE,
      this,
      (change) => change === DifengChange.Dig || this.redraw(),
    );
    // A break that a change of tab has cut short is over, and what lay behind the door is shown now.
    this._isChangeTab = this._isNewDoor = false;
    this._isCanClick = this.ui.m_progress_hp.visible = true;
    this.afterAni = this.followUp = undefined;
    this.door?.play("idle1_a", true);
    this.redraw();
    // Comes after the reset, so a find whose break was cut short appears over a door that is ready
    // for digging.
    VQDifengCtr.ins.presentFind();
  }

  override onDisable(): void {
    // Keeps refreshDoorQuality from touching the door until onEnable clears the flag.
    this._isChangeTab = true;
  }

  protected override redraw(): void {
    // In the middle of a break a redraw would show the next layer and its door too early;
    // onAniStopCB refreshes once it is over.
    if (!this._isCanClick) return;
    this.refresh();
    this._curQuality = 0;
    this.refreshDoorQuality();
  }

  private refreshStock(): void {
    const [key, count] = this.row?.consum[0] ?? [];
    // Without a row, or a price in it, the stock shown stays as it was.
    if (key === undefined || count === undefined) return;
    const stock = DC.getItemCostNum(key);
    this.ui.m_costIcon.icon = ItemMgr.getItemIcon(key);
    this.ui.m_lab_costItemNum.text = String(stock);
    this._isCostItemEnough = stock >= count;
  }

  private refreshDoorQuality(): void {
    const quality = VQDifengCtr.ins.getCurSelectWaData()?.doorQuality;
    if (this._isChangeTab || !quality || quality === this._curQuality) return;
    const before = this._curQuality || quality;
    // The first slot is the door in front, the second the one behind it. When a door of quality 1
    // falls before one of 2, they hold 1 and 2; after the fall _curQuality is 0, so both are set
    // to 2.
    const pictures = this._isNewDoor ? [before, quality] : [quality, before];
    SpineSlotChangeMgr.changeSpineSlot(this.door, DOOR_FOLDER, ["men01", "men02"], pictures);
    this._curQuality = quality;
  }

  private onClickDig(): void {
    if (!this._isCanClick || !this.row) return;
    if (this.ui.m_max.selectedIndex === 1) FloatEffect.upItems("已经挖到底了");
    else if (this._isCostItemEnough || DC.chkItemCostEnough(this.row.consum))
      VQDifengCtr.ins.waNew();
  }

  private onDigMsgBack(
    isBroken: boolean,
    isCritical: boolean,
    items?: ItemPair[],
    followUp?: () => void,
  ): void {
    // Finds are shown at once, even those of a knock that arrives during a break.
    this.showFinds(items ?? [], isCritical);
    // A knock that was on its way as the door fell: the next door is not to be seen yet.
    if (!isBroken && !this._isCanClick) return;
    this._isCanClick = !isBroken;
    if (!isBroken) return this.digDealDeal(false);
    this.followUp = followUp;
    this.ui.m_progress_hp.value = 0;
    // Left for the end of the last knock. Refreshing now would fill the bar for the next door
    // while the old one still stands.
    this.afterAni = () => {
      this.ui.m_progress_hp.visible = false;
      this.digDealDeal(true);
    };
    this.knock(false);
  }

  private digDealDeal(isBroken: boolean): void {
    this.refresh();
    if (!this._isCanClick) this.ui.m_t0.play();
    // Must be set before the next two calls: refreshDoorQuality orders the two pictures by it, and
    // knock is silent when it is true.
    this._isNewDoor = isBroken;
    this.refreshDoorQuality();
    this.knock(isBroken);
  }

  private knock(isBroken: boolean): void {
    if (!this._isNewDoor)
      SoundUtils.ins.playSoundById(this._curQuality === BRONZE ? BRONZE_SOUND : KNOCK_SOUND);
    const side = chance.random() < 0.5 ? "idle2_a" : "idle3_a";
    // A knock swings the door to either side by chance; a fall has its own animation. Neither
    // loops, so the stop that onAniStopCB waits for does come.
    this.door?.play(isBroken ? "idle4_a" : side, false, true);
  }

  /**
   * Runs at the end of each knock or fall. After the last knock of a break it starts the fall and
   * leaves the digging locked; after the fall, or a plain knock, it unlocks it and shows the bar
   * again.
   */
  private onAniStopCB(): void {
    const { afterAni, followUp } = this;
    this.door?.play("idle1_a", true);
    if (this._isNewDoor) {
      this._isNewDoor = false;
      this._curQuality = 0;
      this.refreshDoorQuality();
      // Cleared before the call, so the find is presented once.
      this.followUp = undefined;
      followUp?.();
    }
    // Cleared before it runs, or the end of the fall would start another fall.
    this.afterAni = undefined;
    if (afterAni) return afterAni();
    this._isCanClick = this.ui.m_progress_hp.visible = true;
    this.refresh();
  }

  private showFinds(items: ItemPair[], isCritical: boolean): void {
    const { m_floatEff_reward: float, m_critical, m_found, m_t1 } = this.ui;
    m_critical.visible = isCritical;
    m_found.show(items, { tips: false });
    // Brings the float back to its start, as an earlier find may have left it hidden or halfway
    // through its animation.
    float.set({ visible: true, alpha: 1, offsetY: 0 });
    m_t1.play(() => (float.visible = false));
  }
}
