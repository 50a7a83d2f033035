/*
 * Shows a list of rewards that appear one after another and plays the sound for it; subclasses
 * hand the entries over through `showEntries`. That call sets the fields which the item renderer
 * reads, the renderer hides each cell of a short list, and the last one drawn starts the common
 * entrance. Until the entrance is over the list takes no taps. On closing, the equipment among the
 * entries is compared with what the player has.
 */
import { timer, type UIObject } from "../../../../../engine";
import { SoundEnum } from "../../../../message/enums";
import { EquipGS2C } from "../../../../message/game/EquipGS2C";
import { enter, motions } from "../../../../res/ui/VQCommon";
import type { SpoilsItem, UI_VQGuildWorldTakeReward } from "../../../../res/ui/VQGuildWorld";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { SoundUtils } from "../../../manager/SoundUtils";
import { VQResUrlEm } from "../../../VQDefines";
import { ItemMgr } from "../../item/ItemMgr";
import { pairOf, type RewardEntry } from "../../item/RewardEntry";
import { shownGrade } from "../../item/rewardLook";
import { VQCommonIcon } from "../../item/VQCommonIcon";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
import { EquipMgr } from "../../VQEquip/EquipMgr";

/** More entries than these are there at once, and take taps at once. */
const MOST_ANIMATED = 10;

type SpoilsUI = FUIBase["ui"] &
  Pick<UI_VQGuildWorldTakeReward, "m_mask" | "m_bg1" | "m_bg2" | "m_img_win" | "m_list_reward">;

/** What a mode of the guild's world has brought. It goes by a tap beside it, and then offers better equipment. */
export abstract class SpoilsPopup<View extends SpoilsUI> extends FUIBase<View> {
  override closesOnMask = true;

  protected _datas: readonly RewardEntry[] = [];
  private _canPlayAni = false;
  private _lastIndex = 0;
  private readonly icons = new WeakMap<UIObject, VQCommonIcon>();

  override onAwake(): void {
    const { ui } = this;
    ui.m_bg1.icon = ui.m_bg2.icon = VQResUrlEm.bg_lvup;
    ui.m_img_win.icon = VQResUrlEm.BgHalfSunWin;
    ui.m_list_reward.itemRenderer = (index, cell) => this.onRenderList(index, cell);
  }

  /**
   * Entries without equipment become empty arrays, which `flatMap` drops. The entries are needed
   * for this and are therefore emptied only afterwards.
   */
  override onDestroy(): void {
    const equips = this._datas.flatMap(({ data }) => (data instanceof EquipGS2C ? data : []));
    const newEquips = equips.length > 0 ? EquipMgr.ins.filterBetterEquip(equips) : [];
    if (newEquips.length > 0)
      Object.assign(FGUITipsManager.ins.getData(EventName.VQ_NEW_EQUIP_VIEW), { newEquips }).show();
    this._datas = [];
    this._lastIndex = 0;
    SoundUtils.ins.stopSoundById(SoundEnum.VQ_GET_REWARD_SOUND);
  }

  protected showEntries(datas: readonly RewardEntry[]): void {
    const { m_list_reward: list } = this.ui;
    // These three fields come before `numItems`, since drawing the cells reads them.
    this._datas = datas;
    this._canPlayAni = datas.length <= MOST_ANIMATED;
    this._lastIndex = datas.length - 1;
    list.numItems = datas.length;
    // Ten entries are animated and stay locked until `playAni` frees them; eleven can be tapped at
    // once. So can an empty list, for which no cell would ever start `playAni`.
    list.touchable = !this._canPlayAni || datas.length === 0;
    SoundUtils.ins.playSoundById(SoundEnum.VQ_GET_REWARD_SOUND);
  }

  private onRenderList(index: number, cell: SpoilsItem): void {
    const entry = this._datas[index];
    if (!entry) return;
    let icon = this.icons.get(cell);
    // A cell that is drawn again keeps its icon and only gets new data.
    if (!icon) this.icons.set(cell, (icon = new VQCommonIcon(cell.m_item)));
    const [key] = pairOf(entry);
    cell.m_showName.selectedIndex = 1;
    cell.m_name.text = ItemMgr.getItemName(key);
    cell.m_name.color = ItemMgr.getQualityColor(shownGrade(ItemMgr.getQuality(key)) - 1, true);
    icon.setData(entry, true);
    if (!this._canPlayAni) return;
    cell.alpha = 0;
    // The list has all its cells once this one is drawn.
    if (index === this._lastIndex) timer.callLater(this, this.playAni);
  }

  private playAni(): void {
    const { m_list_reward: list } = this.ui;
    const { apart, milliseconds } = motions.reward;
    // From here on a cell that is drawn again stays visible: no second entrance would bring it
    // back.
    this._canPlayAni = false;
    for (const cell of list.cells) cell.alpha = 1;
    enter(list.cells, motions.reward);
    // The last cell starts after `_lastIndex * apart` and then needs its own `milliseconds`.
    timer.once(this._lastIndex * apart + milliseconds, this, () => (list.touchable = true));
  }
}
