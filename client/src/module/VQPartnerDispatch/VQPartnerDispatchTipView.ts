/*
 * Lets the player pick a team for one errand, send it, watch the time run down and collect what it
 * brings. The choice lives in slots, and the sent getter is the same choice without its empty
 * places. A click changes slots and calls redraw, which looks up the errand's current record by id
 * and hands over to refresh; that settles partners and slots before it draws the lists that read
 * them. Tags, chance, reward and the start button are worked out from the current choice at each
 * refresh. Starting and claiming both go through send, which closes the window on the answer.
 */
import { type DisplayNode, timer, uiRoot } from "../../../../engine";
import { eCmdType, type Json, toJson } from "../../../message/commands";
import { ErrandAction } from "../../../message/enums";
import { UI_FriendshipTagPop } from "../../../res/ui/VQFriendship";
import {
  type PartnerItem,
  type SlotItem,
  type TagItem,
  UI_VQPartnerDispatchTipView,
} from "../../../res/ui/VQPartnerDispatch";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQFriendshipLedgerTbl, VQFriendshipSignTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { frameURL, headURL } from "./looks";
import { ErrandState, goesOn, whyNotSent } from "./rules";
import { errandReward, isWellChosen, matchedSigns, successRate } from "./rules/success";
import {
  type ErrandEntry,
  type PartnerEntry,
  VQPartnerDispatchData,
} from "./VQPartnerDispatchData";

/**
 * These numbers go straight into the cell's m_look controller, so their order has to match its
 * pages.
 */
enum PartnerLook {
  Free,
  Chosen,
  Away,
}

/** One errand: who goes, what they are good for, and what they will bring. */
export class VQPartnerDispatchTipView extends FUIBase<UI_VQPartnerDispatchTipView> {
  static override ui = UI_VQPartnerDispatchTipView;

  protected override readonly follows = [EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH];

  /**
   * Set first thing in onEnable and replaced in redraw. The getters and click handlers read it
   * unchecked, so none of them may run before that.
   */
  private entry!: ErrandEntry;
  /** Partners by place; 0 is an empty one. */
  private slots: number[] = [];
  /**
   * The list as last drawn. onPartnerClick looks up the clicked index here, so it must stay the
   * array that was given to m_list_partner.
   */
  private partners: PartnerEntry[] = [];
  private readonly lock = MsgLock.getOne();
  /**
   * Made once and reused for whichever tag is clicked. It is created apart from the window's own
   * ui, so onDestroy disposes of it.
   */
  private readonly pop = UI_FriendshipTagPop.create();

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_partner.onClickItem(this, (_, index) => this.onPartnerClick(index));
    ui.m_list_slot.onClickItem(this, (_, index) => this.onSlotClick(index));
    ui.m_list_tag.onClickItem(this, (cell) => this.onTagClick(cell));
    ui.m_btn_start.onClick(this, this.onStart);
    // The reason goes in as a function, since it depends on slots, which change from click to
    // click.
    offer(this, ui.m_btn_auto, this.whyNoBetter, this.onAuto);
    ui.m_btn_get.onClick(this, this.onGet);
    ui.m_btn_ok.onClick(this, this.onClosePanel);
  }

  override onEnable(entry: ErrandEntry): void {
    this.entry = entry;
    // An open errand starts with the suggested team already seated; any other shows those its
    // record names. Both seat and bestTeam read entry, so it has to be set before this.
    this.seat(entry.state === ErrandState.NotDispatch ? this.bestTeam : entry.one.fArr);
    this.refresh();
  }

  override onDestroy(): void {
    this.lock.clear();
    this.pop.dispose();
  }

  /**
   * Its indexes are not those of slots: [0, 12, 0, 7] gives [12, 7].
   */
  private get sent(): number[] {
    return this.slots.filter((id) => id > 0);
  }

  private get bestTeam(): number[] {
    return VQPartnerDispatchData.bestTeam(this.entry.cfg);
  }

  /**
   * The result has exactly friendshipNum places: with three, the team [12, 7] becomes [12, 7, 0],
   * and a longer team is cut. It is a new array, so later clicks do not write into the record's
   * fArr.
   */
  private seat(team: readonly number[]): void {
    const { friendshipNum: length } = this.entry.cfg;
    this.slots = Array.from({ length }, (_, at) => team[at] ?? 0);
  }

  private whyNoBetter(): string | undefined {
    const { bestTeam, sent } = this;
    // Order does not count: with a best team of [3, 8], the slots [8, 0, 3] are already the best
    // choice.
    const isBest = bestTeam.length === sent.length && bestTeam.every((id) => sent.includes(id));
    return (
      VQPartnerDispatchData.whyNobody(this.entry.cfg) ?? (isBest ? "已经选得最合适了" : undefined)
    );
  }

  /** The record is another object after each answer. */
  protected override redraw(): void {
    const entry = VQPartnerDispatchData.dataArr.find(({ one }) => one.id === this.entry.one.id);
    // An errand that has left the data has nothing more to show or send.
    if (!entry) return this.close();
    this.entry = entry;
    // They may have been sent from a window before this one.
    if (entry.state === ErrandState.Dispatching) this.seat(entry.one.fArr);
    this.refresh();
  }

  private refresh(): void {
    const { ui, entry } = this;
    const { cfg, state } = entry;
    ui.m_ribbon.text = cfg.name;
    ui.m_desc.text = cfg.des;
    ui.m_state.selectedIndex = state;
    this.partners = VQPartnerDispatchData.getUnlockPartnerArr();
    // The errand before this one may have had its answer only now.
    const hasLost = this.partners.some(
      ({ cfg: { id }, dispatched }) => dispatched && this.slots.includes(id),
    );
    // One lost partner replaces the whole choice, hand-picked places included. The state check
    // keeps this from an errand already sent, whose own team may be what is marked as away.
    if (hasLost && state === ErrandState.NotDispatch) this.seat(this.bestTeam);
    ui.m_noPartner.visible = this.partners.length === 0;
    this.refreshPartners();
    this.refreshChoice();
    // Cleared before the state is looked at, so the loop ends once the errand is no longer under
    // way, and repeated refreshes do not stack loops.
    timer.clear(this, this.tick);
    if (state !== ErrandState.Dispatching) return;
    timer.loop(1000, this, this.tick);
    // The loop's first call comes a second later; without this one the time would be stale until
    // then.
    this.tick();
  }

  private refreshPartners(): void {
    this.ui.m_list_partner.setData(this.partners, (partner, cell) =>
      this.renderPartner(partner, cell),
    );
  }

  private refreshChoice(): void {
    const { ui, sent, entry } = this;
    const { cfg } = entry;
    const met = matchedSigns(cfg, sent);
    const isWell = isWellChosen(cfg, sent);
    const isOpen = entry.state === ErrandState.NotDispatch;
    // While the errand is open the empty places are drawn too, so a clicked index is also an index
    // into slots.
    ui.m_list_slot.setData(isOpen ? this.slots : sent, (id, cell) => this.renderSlot(id, cell));
    ui.m_list_tag.setData(cfg.friendshipSign, (sign, cell: TagItem) => {
      cell.m_open.text = cell.m_met.text = VQFriendshipSignTbl.getName(sign);
      cell.m_isMet.selectedIndex = Number(met.includes(sign));
    });
    ui.m_list_reward.show(errandReward(cfg, sent));
    // The rate is in ten thousandths, so 7250 becomes 72.5 and is shown as 72. Rounding down keeps
    // 99.9 from being shown as a sure 100.
    const rate = successRate(cfg, sent, DC.selfVo.flData.dic) / 100;
    ui.m_rate.text = `把握 ${Math.floor(rate)}%`;
    // A rewardUp of 2000 reads as 20%. The text speaks of piles because errandReward rounds down:
    // 10 pieces become 12, but a single one stays 1.
    ui.m_bonus.text = isWell ? `人选对了，成堆的多带${cfg.rewardUp / 100}%` : "人选对了会多带些";
    ui.m_btn_start.grayed = sent.length === 0;
  }

  private renderPartner({ cfg, dispatched }: PartnerEntry, cell: PartnerItem): void {
    const isChosen = this.slots.includes(cfg.id);
    cell.m_look.selectedIndex = dispatched
      ? PartnerLook.Away
      : isChosen
        ? PartnerLook.Chosen
        : PartnerLook.Free;
    // Gray covers both those away and those who would not go this far; a click on either is
    // answered with its reason in onPartnerClick.
    cell.grayed = dispatched || !goesOn(this.entry.cfg, cfg.id, DC.selfVo.flData.dic);
    this.renderPerson(cfg, cell);
  }

  private renderSlot(id: number, cell: SlotItem): void {
    const cfg = VQFriendshipLedgerTbl.getCfg(id);
    cell.m_look.selectedIndex = Number(!!cfg);
    if (cfg) this.renderPerson(cfg, cell);
    else cell.m_title.text = "";
  }

  private renderPerson(cfg: VQFriendshipLedgerTbl, cell: PartnerItem | SlotItem): void {
    cell.m_bg.url = frameURL(cfg.type);
    cell.m_icon.url = headURL(cfg);
    cell.m_title.text = cfg.name;
    cell.m_list_tag.setData(cfg.sign, (sign, tag) => {
      tag.text = VQFriendshipSignTbl.getName(sign);
    });
  }

  private onPartnerClick(index: number): void {
    const partner = this.partners[index];
    if (!partner) return;
    if (partner.dispatched) return FloatEffect.upItems("还在外头跑腿，没回来呢");
    const { id } = partner.cfg;
    const at = this.slots.indexOf(id);
    // A second click takes the partner out and leaves a gap, so the others keep their places.
    if (at >= 0) this.slots[at] = 0;
    else {
      const reason = whyNotSent(this.entry.cfg, id, DC.selfVo.flData.dic);
      if (reason) return FloatEffect.upItems(reason);
      // The first gap is filled: 7 added to [12, 0, 0] gives [12, 7, 0]. With no 0 left, indexOf
      // returns -1 and the choice is full.
      const free = this.slots.indexOf(0);
      if (free < 0) return FloatEffect.upItems("已经选够了");
      this.slots[free] = id;
    }
    this.redraw();
  }

  private onSlotClick(index: number): void {
    // The state matters because a sent errand's list is drawn from sent, whose indexes differ from
    // those of slots. The second test covers an empty place as well as an index out of range.
    if (this.entry.state !== ErrandState.NotDispatch || !this.slots[index]) return;
    this.slots[index] = 0;
    this.redraw();
  }

  private onTagClick(cell: DisplayNode): void {
    const { m_list_tag } = this.ui;
    // A list may hold fewer cells than items, so the cell's position has to be turned into an item
    // index before it can pick a tag.
    const at = m_list_tag.childIndexToItemIndex(m_list_tag.cells.indexOf(cell as TagItem));
    const sign = this.entry.cfg.friendshipSign[at];
    if (sign === undefined) return;
    this.pop.m_title.text = VQFriendshipSignTbl.getName(sign);
    uiRoot.showPopup(this.pop, cell);
  }

  private onAuto(): void {
    this.seat(this.bestTeam);
    this.redraw();
  }

  private tick(): void {
    const { ui, entry } = this;
    // Held at 0 so that a late tick shows neither a negative time nor a bar above 100. With 900
    // left of 3600 the bar stands at 75.
    const left = Math.max(entry.one.eT - ServerTime.serverTime, 0);
    ui.m_time.text = `还有 ${DateUtil.getHMS_countdown(left)} 回来`;
    ui.m_bar.value = (1 - left / entry.cfg.time) * 100;
    if (left > 0) return;
    timer.clear(this, this.tick);
    // The page turns as soon as the time is up, without waiting for news of the errand.
    ui.m_state.selectedIndex = ErrandState.Completed;
  }

  private onStart(): void {
    if (this.lock.isLock) return;
    const { sent } = this;
    // The button is merely grayed for an empty team, so the click is turned down here with a
    // reason.
    if (sent.length === 0) return FloatEffect.upItems("请先上阵伙伴");
    this.send(ErrandAction.Start, [toJson(sent)]);
    this.lock.addLock();
  }

  private onGet(): void {
    if (this.lock.isLock) return;
    this.lock.addLock();
    this.send(ErrandAction.Claim);
  }

  /** On a slow line the window may be opened anew before the answer: that one asks for nothing twice. */
  private send(action: ErrandAction, strvalue: [] | [team: Json<number[]>] = []): void {
    // The id also goes into about, so errand 12 is asked for as errand12. The answer may come
    // after the window is destroyed, hence the check before closing.
    const { id } = this.entry.one;
    ask(
      VQPartnerDispatchData,
      eCmdType.explorationTask1,
      { value: [action, id], strvalue, about: `errand${id}` },
      () => this.destroyed || this.close(),
    );
  }
}
