/*
 * Lets the player turn over one of three cards after a won fight, then opens the settlement.
 * `m_c1` holds the step: first a short wait that a press can cut short, then the choice, which is
 * made for him when its time runs out. Both steps share one countdown in `cd`. The reward is read
 * on opening, so the pick decides only which card shows it. If the window goes before the
 * settlement was called for, `onDestroy` reports it to `VQFightMgr`.
 */
import { chance, timer } from "../../../../engine/core";
import { UI_VQArenaSettlementCardView } from "../../../res/ui/VQArena";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { ItemMgr } from "../item/ItemMgr";
import { entriesOf, pairOf, type RewardEntry } from "../item/RewardEntry";
import { VQCommonIcon } from "../item/VQCommonIcon";
import { holdPopups } from "../popup/besidePopups";
import { VQFightMgr } from "../VQFight/VQFightMgr";

enum CardState {
  Before,
  Offered,
}

/** The countdowns begin with a step, so the first number shown is one less. */
const [SECONDS_BEFORE, SECONDS_TO_PICK] = [4, 6];
const CARD_SOUND = 10102;

/** After a win: one of three cards holds what the player gets besides. */
export class VQArenaSettlementCardView extends FUIBase<UI_VQArenaSettlementCardView> {
  static override ui = UI_VQArenaSettlementCardView;
  override closesOnMask = false;

  cd = 0;
  cardReward: RewardEntry | undefined;
  /**
   * Tells the regular way out from a window that is swept away; only the second calls
   * `missSettlement` on destruction.
   */
  private hasLedOn = false;

  private get cards() {
    const { m_card0, m_card1, m_card2 } = this.ui;
    return [m_card0, m_card1, m_card2];
  }

  override onAwake(): void {
    this.ui.m_btn_open.onClick(this, this.onOpenClick);
    this.cards.forEach((card, index) => card.onClick(this, () => this.onOpenCard(index)));
  }

  override onEnable(): void {
    holdPopups(this);
    // The second entry of `invArr` is the card's, and only its first item is shown. Without one it
    // stays undefined.
    this.cardReward = entriesOf(VQFightMgr.arenaData?.invArr.at(1)).at(0);
    this.ui.m_hint.text = "对手留了三份谢礼";
    this.setTaps(false);
    this.countFrom(SECONDS_BEFORE);
  }

  /** The choice that he is offered goes on. */
  protected override redraw(): void {}

  onOpenClick(): void {
    // A press after the step has changed is ignored; it would start the time for the choice again.
    if (this.ui.m_c1.selectedIndex === CardState.Before) this.onToState1();
  }

  onToState1(): void {
    this.ui.m_c1.selectedIndex = CardState.Offered;
    this.ui.m_hint.text = "挑一份吧";
    this.setTaps(true);
    this.countFrom(SECONDS_TO_PICK);
  }

  onOpenCard(index: number): void {
    // Stops the count and the taps before the card opens, so neither a timeout nor a second tap
    // can open another one during the animation.
    this.stopCount();
    this.setTaps(false);
    const card = this.cards[index];
    // Without a reward the card still opens, and the settlement still follows.
    if (this.cardReward) {
      new VQCommonIcon(card.m_item).setData(this.cardReward, true);
      card.m_name.text = ItemMgr.getItemName(pairOf(this.cardReward)[0]);
    }
    SoundUtils.ins.playSoundById(CARD_SOUND);
    card.m_t_open.play(() => this.onCardOpened());
  }

  override onDestroy(): void {
    if (!this.hasLedOn) VQFightMgr.ins.missSettlement();
  }

  private onCardOpened(): void {
    // Has to be set before `close`, because the closing can lead to `onDestroy`, which reads it.
    this.hasLedOn = true;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaSettlementView, {
      openErrorBack: () => VQFightMgr.ins.missSettlement(),
    });
    this.close();
  }

  private setTaps(takesTaps: boolean): void {
    for (const card of this.cards) card.touchable = takesTaps;
  }

  private countFrom(seconds: number): void {
    this.cd = seconds;
    timer.loop(1000, this, this.onCountDown);
    // The first step is taken at once. From 4 the text shows 3, 2 and 1 at intervals of a second,
    // and the next step brings 0 and leads on.
    this.onCountDown();
  }

  private stopCount(): void {
    this.ui.m_txt_time.text = "";
    timer.clear(this, this.onCountDown);
  }

  private onCountDown(): void {
    const isOffered = this.ui.m_c1.selectedIndex === CardState.Offered;
    if (--this.cd > 0) {
      const what = isOffered ? "s后自动选择一份夺宝" : "s后自动前往夺宝";
      this.ui.m_txt_time.text = this.cd + what;
      return;
    }
    // Stopped before leading on: `onOpenClick` starts the next countdown with the same timer
    // callback, and a later stop would end that one.
    this.stopCount();
    if (isOffered) this.onOpenCard(chance.int(0, 1));
    else this.onOpenClick();
  }
}
