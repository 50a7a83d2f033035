/*
 * Lets the player work through the events of a spend and adds up what they bring. `nextGroup`
 * picks the first group with a pending event; the button is named after it, and a click either
 * gathers its piles with `collectObj` or opens one event with `collectToOpera`. Rewards flow into
 * `invs` from `onTaken` and `onSpent`, and `refreshReward` shows them. `isPlayAni` guards it all:
 * while it is true, clicks on the button and taps on events do nothing.
 */
import { timer, tweenSeconds, uiRoot } from "../../../../../../engine";
import { enumInvZ7Z8Str } from "../../../../../message/enums";
import { InventoryAddGS2C } from "../../../../../message/game/Inventory";
import type { UI_VQFastBoomNewView } from "../../../../../res/ui/VQFastBoom";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { SoundUtils } from "../../../../manager/SoundUtils";
import { ItemMgr } from "../../../item/ItemMgr";
import { VQAutoExploreMgr } from "../../../VQAutoExplore/VQAutoExploreMgr";
import { BoomEventType, SPEND_KIND } from "../rules";
import { FLIGHT_SECONDS, VQFastBoomEventSetting } from "../VQFastBoomEventSetting";
import { type BoomEventCell, EventState } from "./BoomEventCell";
import { BoomScreenBase, type BoomUI } from "./BoomScreenBase";

const TITLES: Record<BoomEventType, string> = {
  [BoomEventType.Item]: "收取",
  [BoomEventType.Box]: "看宝箱",
  [BoomEventType.Fight]: "去看看",
  [BoomEventType.Hint]: "去看看",
  [BoomEventType.Roulette]: "去转盘",
};

type EventUI = BoomUI &
  Pick<UI_VQFastBoomNewView, "m_btn_opera" | "m_ani_award" | "m_list_total" | "m_txt_collect">;

/** A screen on which a spend's events are worked through, group by group, into a running total. */
export abstract class BoomEventScreen<U extends EventUI> extends BoomScreenBase<U> {
  readonly invs = new InventoryAddGS2C();
  /** The events come in one after another. */
  isRefreshAni = false;

  /** Between two piles that are gathered. */
  protected abstract readonly gatherGapMs: number;
  private _isPlayAni = false;

  get isPlayAni(): boolean {
    return this._isPlayAni;
  }

  /**
   * Goes through a setter so that the button follows each change; writing `_isPlayAni` directly
   * would leave it showing the old state.
   */
  set isPlayAni(isPlaying: boolean) {
    this._isPlayAni = isPlaying;
    this.showOperaButton();
  }

  /** It names what can be done next, and hides while nothing can. */
  private showOperaButton(): void {
    const button = this.ui.m_btn_opera;
    const group = this.nextGroup();
    if (group) button.title = TITLES[group[0]];
    const isShown = this.showsOpera(!this.isPlayAni && group !== undefined);
    button.alpha = Number(isShown);
    if (!isShown) button.m_t0.stop();
    else if (!button.m_t0.playing) button.m_t0.play(null, -1);
  }

  collectObj(): void {
    const piles = this.pending([BoomEventType.Item]);
    if (piles.length === 0) return;
    // Blocks the button until the last pile has landed, when `collectItemObj` gives it back.
    this.ui.m_btn_opera.touchable = false;
    this.isPlayAni = true;
    piles.forEach((cell, at) => {
      // Marks all piles before the later ones take off, as far as the loop goes, so that `pending`
      // no longer offers them.
      cell.state = EventState.Begun;
      const gather = () => this.collectItemObj(cell, at === piles.length - 1);
      // The first pile leaves at once and the others follow one gap apart: at a gap of 100 ms,
      // three piles start at 0, 100 and 200. A gap of 0 sends all of them immediately.
      if (at * this.gatherGapMs === 0) gather();
      else timer.once(at * this.gatherGapMs, this, gather);
    });
  }

  collectToOpera(types: readonly number[]): void {
    // Opens a single event per click, the one with the lowest `q`. `toSorted` returns a copy, so
    // the order on the screen is untouched.
    const [first] = this.pending(types).toSorted((a, b) => a.data.q - b.data.q);
    if (!first) return;
    first.item.onOpera();
    this.ui.m_btn_opera.touchable = true;
    this.showOperaButton();
  }

  collectItemObj(cell: BoomEventCell, isEnd: boolean): void {
    const flying = cell.m_comp_show;
    // The middle of the root is turned into the coordinates of the cell, because the face is moved
    // inside its own cell. Half of its size is taken off to centre it.
    const middle = uiRoot.localToGlobal(uiRoot.width / 2, uiRoot.height / 2);
    const { x, y } = cell.ui.globalToLocal(middle.x, middle.y);
    const start = { x: flying.x, y: flying.y };
    tweenSeconds.to(flying, { x: x - flying.width / 2, y: y - flying.height / 2 }, FLIGHT_SECONDS, {
      owner: this,
      onComplete: () => {
        // Puts the face back in its place, as a finished event stays on the screen, only darkened.
        flying.setXY(start.x, start.y);
        DC.floatInv2(cell.data.inv);
        cell.item.onEnd(true);
        // All flights last equally long, so the pile that starts last also lands last and may
        // release the screen.
        if (!isEnd) return;
        this.ui.m_btn_opera.touchable = true;
        this.isPlayAni = false;
      },
    });
  }

  refreshReward(): void {
    const pairs = ItemMgr.getItemArr(this.invs, true);
    this.ui.m_txt_collect.visible = pairs.length === 0;
    this.ui.m_list_total.visible = pairs.length > 0;
    this.ui.m_list_total.show(pairs);
    this.ui.m_ani_award.play();
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_opera.onClick(this, this.onOperaClick);
    VQAutoExploreMgr.ins.setPause(true, this.ui.name);
  }

  override onEnable(): void {
    this.isPlayAni = false;
    this.refreshReward();
    super.onEnable();
  }

  override onDestroy(): void {
    // The pause is kept under the name of the view, so it must be lifted under the same name that
    // `onAwake` used.
    VQAutoExploreMgr.ins.setPause(false, this.ui.name);
    super.onDestroy();
    SoundUtils.ins.recoverChapterMusic();
  }

  /** `canWork`: nothing moves, and a group has an event left. */
  protected abstract showsOpera(canWork: boolean): boolean;

  protected onOperaClick(): void {
    const group = this.nextGroup();
    if (this.isPlayAni || !group) return;
    if (group.includes(BoomEventType.Item)) this.collectObj();
    else this.collectToOpera(group);
  }

  protected send(times: number): void {
    // Locks before sending, so that `isLocked` holds from this moment on and not only once the
    // server answers.
    this.msglock.addLock();
    this.ctr.sendBoom(SPEND_KIND, this.spend.dayCount, times, this.spend.group);
  }

  /** What the last spend has left lying is the player's all the same. */
  protected onSpent(award: InventoryAddGS2C): void {
    // Runs while `child` still holds the previous events. Those not Done never reached `onTaken`,
    // so their rewards are added here; the Done ones are in the total already.
    for (const { data, state } of this.child)
      if (state !== EventState.Done) this.invs.addInv(data.inv, true);
    this.invs.addInv(award, true);
    award.z7z8Str = enumInvZ7Z8Str.drop;
    E.ins.event(EventName.INVENTORY_ADD_GS2C, [award]);
    this.refreshReward();
  }

  protected onTapEvent(cell: BoomEventCell): void {
    if (this.isPlayAni) return;
    // A tap on one pile gathers all pending piles, not just that one.
    if (cell.data.type === BoomEventType.Item) return this.collectObj();
    cell.onOpera();
    this.showOperaButton();
  }

  protected onTaken({ data }: BoomEventCell): void {
    this.invs.addInv(data.inv, true);
    this.refreshReward();
  }

  protected override checkEvents(): void {
    // The cells are checked first, since an event that ends there can change which group comes
    // next.
    super.checkEvents();
    this.showOperaButton();
  }

  /** The types of the first group that has a pending event. */
  protected nextGroup(): BoomEventType[] | undefined {
    // The groups are tried in the order in which they stand in `collectTypeArr`.
    return [...VQFastBoomEventSetting.ins.collectTypeArr.values()]
      .map((rows) => rows.map(({ type }) => type))
      .find((types) => this.pending(types).length > 0);
  }

  private pending(types: readonly number[]): BoomEventCell[] {
    // Begun events are left out: one that was opened and put off is no longer offered by the
    // button, but a tap on its cell still opens it.
    return this.child.filter(
      ({ item, data }) =>
        item.state === EventState.Pending && types.includes(data.setting.type ?? 0),
    );
  }
}
