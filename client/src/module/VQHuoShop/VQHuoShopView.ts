/*
 * Draws the four floors of the land chosen in VQHuoShopData and lists the goods of the selected
 * floor. A purchase is sent through VQHuoShopNet and comes back as VQ_HUO_SHOP_MSG; the page then
 * refreshes, plays the floor's effect under the mask and hands the gain to the popups. When those
 * are through, afterPopups looks for a floor that the data calls open but whose cloud is still on
 * screen, and plays its opening. That works only because isDrawn keeps ordinary refreshes away
 * from the clouds. Leaving the page drops the mask and hands over a gain that still waits.
 */
import { Skeleton, timer } from "../../../../engine";
import { eCmdType, fromJson } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { CLOUD_AT, type Floor, towerURL, UI_VQHuoShopView } from "../../../res/ui/VQHuoShop";
import { DC } from "../../manager/DataCenter";
import { E, type PayloadOf } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { MsgLock } from "../../tools/MsgLock";
import { type ItemPair, VQHuoshopTbl } from "../../tbl";
import { VQShopItem } from "../VQShop/VQShopItem";
import { floorOf, goodsOf, isSold } from "./rules";
import { VQHuoShopData } from "./VQHuoShopData";
import { VQHuoShopNet } from "./VQHuoShopNet";

const FOOTSTEP = 10127;
const FLOOR_OPENS = 10128;

/** The tower: its floors, and the goods of the one that is chosen. */
export class VQHuoShopView extends FUIBase<UI_VQHuoShopView> {
  static override ui = UI_VQHuoShopView;

  private readonly scroll = new Skeleton("dynamic/uieffect/huoshop/dz_juanzhou_02");
  /**
   * The land for which `layer` was chosen; a difference from the data's land makes chooseFloor
   * pick a floor anew.
   */
  private land = 0;
  /**
   * Counted from 1, while the array of floors counts from 0, hence the `- 1` at each lookup.
   */
  private layer = 1;
  /**
   * True once names, clouds and footsteps have been drawn. From then on only a forced refresh
   * touches them.
   */
  private isDrawn = false;
  /** The mask is up for an animation of this page. */
  private isMasked = false;
  /** Bought, and not shown yet. */
  private gain: InventoryAddGS2C | undefined;
  private readonly lock = MsgLock.getOne();

  override onAwake(): void {
    this.floors.forEach((floor, at) => {
      // Index 0 is the first floor, so it gets the picture floor_1 and selects layer 1.
      floor.m_pic.url = towerURL(`floor_${at + 1}`);
      floor.onClick(this, () => this._onSwitchLayer(at + 1));
    });
    this.ui.m_scrollPos.addChild(this.scroll);
    this.scroll.play(0);
    this.ui.m_open.play();
  }

  override onEnable(): void {
    VQHuoShopNet.ins.isWatched = true;
    E.ins.on(EventName.VQ_HUO_SHOP_MSG, this, this._onShopMsg);
    E.ins.on(EventName.VQ_HUO_SHOP_SWITCH_MAINLAND, this, this.onSwitchMainland);
    E.ins.on(EventName.ON_ORDER_END, this, this.refresh);
    // Must come before refresh, which marks and fills the floor that `layer` names.
    this.chooseFloor();
    this.refresh();
  }

  protected override redraw(): void {
    // A forced refresh sets the clouds by the record, which would cut into an unlock animation
    // that is still running.
    if (!this.isMasked) this.refresh(true);
  }

  /** A page that is left in the middle of an animation must not leave the screen deaf. */
  override onDisable(): void {
    super.onDisable();
    VQHuoShopNet.ins.isWatched = false;
    this.mask(false);
    // A floor may have opened whose animation is not seen any more.
    this.isDrawn = false;
    for (const floor of this.floors) floor.m_effect.visible = false;
    // Left before the effect ended, the page has not announced the purchase yet. showGain empties
    // the field, so a second call brings nothing.
    this.showGain();
  }

  override onDestroy(): void {
    this.lock.clear();
    super.onDestroy();
  }

  private get floors(): Floor[] {
    const { m_floor1, m_floor2, m_floor3, m_floor4 } = this.ui;
    return [m_floor1, m_floor2, m_floor3, m_floor4];
  }

  private onSwitchMainland(): void {
    this.chooseFloor();
    // Forced, because the names and clouds on screen belong to the land before.
    this.refresh(true);
  }

  /** Also for a land that was chosen on another page. */
  private chooseFloor(): void {
    const { mainlandId } = VQHuoShopData;
    // Coming back to the same land keeps the floor that was chosen there.
    if (this.land !== mainlandId) this.layer = VQHuoShopData.getLayer(mainlandId);
    this.land = mainlandId;
  }

  private refresh(force = false): void {
    this._refreshLayerItems(force);
    this.refreshGoods();
  }

  /**
   * The selection and the sold-out mark are renewed on each call, the rest only on the first draw
   * or by force. If the refresh after a purchase also took the cloud away, afterPopups would find
   * no floor left to open.
   */
  private _refreshLayerItems(force: boolean): void {
    const { mainlandId: land } = VQHuoShopData;
    const { ui } = this;
    // No footsteps lead to the first floor, so its place is empty and feet[1] belongs to floor 2.
    const feet = [undefined, ui.m_foot2, ui.m_foot3, ui.m_foot4];
    this.floors.forEach((floor, at) => {
      const layer = at + 1;
      floor.m_select.selectedIndex = layer === this.layer ? 1 : 0;
      floor.m_sold.selectedIndex = VQHuoShopData.checkLayerSellOut(land, layer) ? 1 : 0;
      if (this.isDrawn && !force) return;
      const isOpen = VQHuoShopData.isUnlock(land, layer);
      const foot = feet[at];
      if (foot) foot.visible = isOpen;
      floor.m_name.text = floorOf(land, layer)?.tab_name ?? "";
      floor.m_cloud.visible = !isOpen;
      // The same cloud object serves one land after another and may have been animated meanwhile,
      // so its place and opacity are set afresh.
      if (!isOpen) floor.m_cloud.set({ ...CLOUD_AT, offsetX: 0, alpha: 1 });
    });
    this.isDrawn = true;
  }

  private _onSwitchLayer(layer: number): void {
    if (layer === this.layer) return;
    const { floors } = this;
    floors[this.layer - 1].m_select.selectedIndex = 0;
    floors[layer - 1].m_select.selectedIndex = 1;
    this.layer = layer;
    this.refreshGoods();
  }

  private refreshGoods(): void {
    const { ui, layer } = this;
    const land = VQHuoShopData.mainlandId;
    const row = floorOf(land, layer);
    const isOpen = VQHuoShopData.isUnlock(land, layer);
    // Serves as text and as flag: undefined means open. For floor 3 with a condition of 2 it asks
    // for 2 goods from floor 2.
    const lock = isOpen ? undefined : `先在${layer - 1}楼买${row?.condition ?? 0}样`;
    ui.m_name.text = row?.tab_name ?? "";
    ui.m_hint.text = lock ?? "每样只有一件";
    const [currency] = VQHuoshopTbl.costArr;
    ui.m_list.setData(goodsOf(row), ({ id, goods, price }, cell) => {
      const cost: ItemPair[] = [[currency, price]];
      // There is one piece of each article, so what is left is either 1 or 0.
      const standing = { left: isSold(DC.selfVo, id) ? 0 : 1, lock };
      const item = new VQShopItem(cell);
      item.show({ id, goods, cost, period: null, limit: 1 }, standing);
      item.onBuy(standing, () => {
        if (!this.lock.take(id) || !DC.chkItemCostEnough(cost)) return;
        VQHuoShopNet.send(eCmdType.huo_shopBuy, [id, 1]);
      });
    });
  }

  private _onShopMsg(...[type, reply, [goods]]: PayloadOf<EventName.VQ_HUO_SHOP_MSG>): void {
    this.refresh();
    if (type !== eCmdType.huo_shopBuy) return;
    this.showGain(); // of a purchase just before
    this.gain = new InventoryAddGS2C().copydata(fromJson(reply.value1[2]));
    const { m_effect } = this.floors[VQHuoShopData.layerOf(goods) - 1];
    this.mask(true);
    m_effect.visible = true;
    // Plays once from the first frame to the last, then runs the callback.
    m_effect.setPlaySettings(0, -1, 1, -1, () => {
      this.mask(false);
      m_effect.visible = false;
      // Registered before showGain starts the popups, so that their end cannot be missed.
      E.ins.once(EventName.POPUP_ALL_COMPLETE, this, this.afterPopups, [goods]);
      this.showGain();
    });
  }

  private showGain(): void {
    const { gain } = this;
    this.gain = undefined;
    if (gain) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, [gain]]);
  }

  /** What was bought may have opened the floor above. */
  private afterPopups(goods: number): void {
    const above = VQHuoShopData.layerOf(goods) + 1;
    // Goods from the fourth floor give 5 here, where no floor exists; the result is undefined and
    // nothing is played.
    const isNew = this.floors[above - 1]?.m_cloud.visible;
    if (isNew && VQHuoShopData.isUnlock(VQHuoShopData.mainlandId, above))
      timer.callLater(this, this._playUnlockAni, [above]);
  }

  private _playUnlockAni(layer: number): void {
    const { ui } = this;
    const floor = this.floors[layer - 1];
    // Layers 2 to 4 sit at indexes 0 to 2, so this must not be called for the first floor.
    const [foot, walk] = (
      [
        [ui.m_foot2, ui.m_walk2],
        [ui.m_foot3, ui.m_walk3],
        [ui.m_foot4, ui.m_walk4],
      ] as const
    )[layer - 2];
    foot.visible = true;
    for (const hook of ["footSound", "footSound2"])
      walk.setHook(hook, () => SoundUtils.ins.playSoundById(FOOTSTEP));
    // Stays up through both animations, the walk and then the unlock, and comes down in the inner
    // callback after the new floor is selected.
    this.mask(true);
    walk.play(() => {
      SoundUtils.ins.playSoundById(FLOOR_OPENS);
      floor.m_unlock.play(() => {
        floor.m_cloud.visible = false;
        this._onSwitchLayer(layer);
        this.mask(false);
      });
    });
  }

  private mask(isUp: boolean): void {
    // Opens and closes in pairs: a page that has not raised the mask does not close it either.
    if (isUp === this.isMasked) return;
    this.isMasked = isUp;
    if (isUp) FGUIManager.ins.createOrOpenPanel2(UINameConst.MaskView, { destroyOther: false });
    else FGUIManager.ins.closePanel(UINameConst.MaskView.uiName);
  }
}
