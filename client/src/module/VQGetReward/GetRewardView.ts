/*
 * Lists gained rewards beside the figures of the player and a dog, with a sound, and closes on a
 * tap or by itself. Up to ten entries enter one after another while the list is locked; a longer
 * list is virtual, there at once and free to scroll. While the automatic button is on, exploration
 * is paused under this view's name, and destruction lifts the pause.
 */
import { timer } from "../../../../engine";
import { ItemKindEm, SoundEnum } from "../../../message/enums";
import { enter, motions } from "../../../res/ui/VQCommon";
import { UI_GetRewardView, type VQGetRewardItem } from "../../../res/ui/VQGetReward";
import { UIAniEm } from "../../Enum";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { firstDogSkin, showLocalPlayer, showMonsterBySkin } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { ItemMgr } from "../item/ItemMgr";
import { COVERED_PIECE, isCovered, pairOf, type RewardEntry } from "../item/RewardEntry";
import { shownGrade } from "../item/rewardLook";
import { VQCommonIcon } from "../item/VQCommonIcon";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";

/** More entries than these are there at once. */
const MOST_ANIMATED = 10;
const AUTO_CLOSE_MS = 2000;
const PET_EXCHANGE = "DeputyExchangeMSG";
const PET_EXCHANGE_SOUND = 10135;
const HERO_SCALE = 1.3;
const DOG_SCALE = 1.05;

/** Congratulates the player on what he has gained. A tap beside the rewards closes it. */
export class GetRewardView extends FUIBase<UI_GetRewardView> {
  static override ui = UI_GetRewardView;

  private _datas: readonly RewardEntry[] = [];
  private _canPlayAni = false;
  private _lastIndex = -1;

  override onAwake(): void {
    const { ui } = this;
    ui.m_mask.onClick(this, this.onClosePanel);
    // Taps bubble up from the cells to the list, so a name closes the view as well.
    ui.m_list_reward.onClick(this, this.onClosePanel);
    ui.m_list_reward.itemRenderer = (index, cell) => this.renderItem(index, cell);
    ui.m_bg1.icon = ui.m_bg2.icon = VQResUrlEm.bg_lvup;
    void this.showFigures();
  }

  override onEnable(datas: readonly RewardEntry[] = []): void {
    const list = this.ui.m_list_reward;
    this._datas = datas;
    this._canPlayAni = datas.length <= MOST_ANIMATED;
    this._lastIndex = datas.length - 1;
    // Comes before numItems, so that a long list creates cells just for what is in view.
    if (!this._canPlayAni) list.setVirtual();
    list.numItems = datas.length;
    // Unlocked again by playEntrance when the last entry is in.
    list.touchable = !this._canPlayAni;
    if (this._canPlayAni) this.playEntrance();
    this.ui.m_img_win.icon = VQResUrlEm.BgHalfSunWin;
    const isExchange = datas[0]?.z7z8Str?.includes(PET_EXCHANGE);
    SoundUtils.ins.playSoundById(isExchange ? PET_EXCHANGE_SOUND : SoundEnum.VQ_GET_REWARD_SOUND);
    closeByItself(this, this.onClosePanel, AUTO_CLOSE_MS, "autoBtnState");
    if (VQAutoExploreMgr.ins.autoBtnState) VQAutoExploreMgr.ins.setPause(true, this.ui.name);
  }

  override onDestroy(): void {
    // Runs whether or not a pause was set in onEnable.
    VQAutoExploreMgr.ins.setPause(false, this.ui.name);
    E.ins.event(EventName.SETTLEMENT_VIEW_SHOW_COMPLETED);
  }

  private renderItem(index: number, { m_item, m_name }: VQGetRewardItem): void {
    const entry = this._datas[index];
    const [key] = pairOf(entry);
    // Otherwise a tap on the icon would reach the list and close the view.
    m_item.stopPropagation = true;
    new VQCommonIcon(m_item).setData(entry, true);
    // An adventure has no name, and its id is no reward key.
    const isAdventure = entry.type === ItemKindEm.Adventure;
    const grade = isAdventure ? 1 : shownGrade(ItemMgr.getQuality(key));
    // Grades count from 1 here and the colours from 0, so grade 1 asks for 0.
    m_name.color = ItemMgr.getQualityColor(grade - 1, true);
    m_name.text = isAdventure
      ? "奇遇"
      : isCovered(entry.data)
        ? COVERED_PIECE.name
        : ItemMgr.getItemName(key);
  }

  private playEntrance(): void {
    const list = this.ui.m_list_reward;
    const { apart, milliseconds } = motions.reward;
    enter(list.cells, motions.reward);
    // With ten entries the last starts after nine intervals, and the list is freed when its own
    // motion is over.
    timer.once(this._lastIndex * apart + milliseconds, this, () => (list.touchable = true));
  }

  private async showFigures(): Promise<void> {
    // Loads both at once; neither starts to idle until the slower one is ready.
    const [[hero], dog] = await Promise.all([
      showLocalPlayer(this.ui.m_hero, HERO_SCALE),
      showMonsterBySkin(firstDogSkin(), this.ui.m_dog, DOG_SCALE),
    ]);
    hero?.play(UIAniEm.Idle2, true);
    dog?.play(UIAniEm.Idle2, true);
  }
}
