import { timer, type UIComponent, type UIObject } from "../../../../../engine";
import { enumStatus } from "../../../../message/enums";
import type { Reason } from "../../../../message/reason";
import type { ActivityRow, ActivityStage, entryList } from "../../../../res/ui/VQActivity";
import { signURL } from "../../../../res/ui/VQCommon";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import type { OptionsByName } from "../../../manager/FGUI/UIData";
import type { UIInfo } from "../../../manager/FGUI/UIInfo";
import { RechargeMgr } from "../../../manager/RechargeMgr";
import { MsgLock } from "../../../tools/MsgLock";
import { ServerTime } from "../../../utils/ServerTime";
import { FloatEffect } from "../../floatText/FloatEffect";
import { JumpView } from "../../jump/JumpView";
import { leadTo } from "../../jump/leadTo";
import { PurchaseForm } from "../../kit/VQPurchaseButton";
import { tellTogether } from "../../popup/tellTogether";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { ActivityChange } from "../ActivityChange";
import { entriesOfNode, type PageEntry } from "../entries";
import { dayOfEntry, giftOf, isFree, isSoldOut, productOf } from "../rules";
import { sayEnded } from "../sayEnded";
import { VQActivityManager } from "../VQActivityManager";
import { VQActivityNet } from "../VQActivityNet";
import type { ActivityView, VQActivityNode } from "../VQActivityNode";
import { remainTime } from "./remainTime";

type EntryList = ReturnType<ReturnType<typeof entryList>["create"]>;

/** What the frame fills, as far as a page has it: see `activityStage` of `res/ui/VQActivity`. */
type Frame = Partial<Omit<ActivityStage, keyof UIComponent>>;

/**
 * The page of an activity, as a tab of a hall or as a window of its own. A subclass draws its own part
 * in `show`, which runs whenever something has changed, and uses `claim`, `buy` and `act`.
 */
export abstract class ActivityPage<UI extends UIComponent = UIComponent>
  extends FUIBase<UI>
  implements ActivityView
{
  protected _node!: VQActivityNode;
  protected readonly _msgLock = MsgLock.getOne();
  protected override readonly follows: readonly EventName[] = [EventName.REFRESH_GIFT_DATA];
  /** How the remaining time is written. */
  protected remainText: (seconds: number) => string = remainTime.standard;

  protected get _activityData(): VQActivityNode["activityData"] {
    return this._node.activityData;
  }

  /** Draws what is the page's own, from `_node`. */
  protected abstract show(): void;

  /** Called with the activity when the page is shown, and after each of its changes. */
  refresh(node = this._node): void {
    const isNew = node !== this._node;
    this._node = node;
    if (!isNew) return this.redrawLater();
    this.redraw();
    this.startTimer();
  }

  override onAwake(): void {
    const { m_btn_back, m_btn_info, m_btn_gift } = this.frame;
    m_btn_back?.onClick(this, this.onClosePanel);
    m_btn_info?.onClick(this, this._onClickInfoBtn);
    m_btn_gift?.onClick(this, this._onClickGift);
  }

  override onEnable(): void {
    E.ins.on(EventName.ACTIVITY_DATA_CHANGE, this, this._onActivityDataChanged);
    if (!this._node) return;
    this.redraw();
    this.startTimer();
  }

  override onDestroy(): void {
    this._msgLock.clear();
  }

  /** Opens a small window over the page. It ends with the activity. */
  protected openWindow<V extends FUIBase>(
    uiInfo: UIInfo<V>,
    ...options: OptionsByName<NoInfer<V>>
  ): void {
    VQActivityManager.ins.openOver(this._node, uiInfo, ...options);
  }

  /** The activities that the page shows beside its own: those of its tab. */
  protected get nodes(): VQActivityNode[] {
    const { pos, config } = this._node;
    const all = VQActivityManager.ins.getNodeArrByPos(pos);
    const ofTab = all.filter((one) => config.group && one.config.group === config.group);
    return ofTab.length > 0 ? ofTab : [this._node];
  }

  /** The entries of an activity, in the sheet's order. One whose row is gone is left out. */
  protected entriesOf(node = this._node): PageEntry[] {
    return entriesOfNode(node);
  }

  /** What can be claimed comes first, what is done last. */
  protected inOrder(entries: readonly PageEntry[]): PageEntry[] {
    const place = (entry: PageEntry) => {
      if (entry.data.status === enumStatus.kelingqu) return 0;
      return isDone(entry) ? 2 : 1;
    };
    return [...entries].sort((a, b) => place(a) - place(b));
  }

  /** The tap on a task: its reward, or the way there. */
  protected claim({ data, row, aId }: PageEntry): void {
    if (data.status === enumStatus.yilingqu) return FloatEffect.upItems("已领取");
    if (data.status !== enumStatus.kelingqu) {
      if (row.moduleID) leadTo(row.moduleID, row.title, row.value ?? 0);
      return;
    }
    if (this._msgLock.take(data.cfgId)) VQActivityNet.ins.ActivityMSG(aId, data.cfgId);
  }

  /** The tap on one of a ladder of goals: it takes all that are reached, or leads to this one. */
  protected claimReached(entry: PageEntry): void {
    const isDue = ({ data }: PageEntry) => data.status === enumStatus.kelingqu;
    if (!isDue(entry)) return this.claim(entry);
    if (!this._msgLock.take("goals")) return;
    const due = this.entriesOf(VQActivityManager.ins.getNodeById(entry.aId)).filter(isDue);
    tellTogether(() =>
      due.forEach(({ aId, data }) => VQActivityNet.ins.ActivityMSG(aId, data.cfgId)),
    );
  }

  /** The tap on goods: an order for money, a purchase for goods, or a gift. */
  protected buy({ data, row, aId }: PageEntry): void {
    if (!this._msgLock.take(data.cfgId)) return;
    if (isSoldOut(row, data)) return FloatEffect.upItems("购买次数已达上限");
    if (!productOf(row) && row.cost && !DC.chkItemCostEnough(row.cost)) return;
    if (productOf(row)) RechargeMgr.ApplyGameOrderIdMSG(productOf(row));
    else VQActivityNet.ins.ActivityMSG(aId, data.cfgId);
  }

  /** Fills an `entryList()`. */
  protected showEntries(list: EntryList, entries: readonly PageEntry[]): void {
    list.setData(entries, (entry, cell) => this.showEntry(cell, entry));
  }

  protected showEntry(cell: ActivityRow, entry: PageEntry): void {
    const { data, row } = entry;
    const isTask = isGoal(entry);
    const done = isDone(entry);
    const isFresh = data.status === enumStatus.kelingqu;
    const goal = row.value ?? 0;
    cell.m_state.selectedPage = done ? "done" : isFresh ? "fresh" : "open";
    cell.m_title.text = row.title.replace("{0}", String(goal));
    cell.m_note.text = isTask ? "" : limitText(entry);
    cell.m_note.visible = cell.m_note.text !== "";
    cell.m_bar.set({ visible: isTask && goal > 0, max: goal, value: Math.min(data.count, goal) });
    const points = isTask ? (row.score ?? 0) : 0;
    cell.m_scoreIcon.visible = cell.m_score.visible = points > 0;
    cell.m_scoreIcon.url = this.scoreIcon;
    cell.m_score.text = `+${points}`;
    const isBarter = !isTask && (row.cost?.length ?? 0) > 1;
    cell.m_cost.visible = isBarter;
    cell.m_cost.show(isBarter ? row.cost : null);
    cell.m_rewards.show(row.bonus, { claimed: done });
    const button = cell.m_btn;
    if (done)
      button.setType(isTask || isFree(row) ? PurchaseForm.Received : PurchaseForm.Purchased);
    else if (isTask && !isFresh && row.moduleID) button.setType(PurchaseForm.Goto);
    else if (isTask) button.setType(PurchaseForm.Receive);
    else if (productOf(row)) button.setType(PurchaseForm.Price, productOf(row));
    else if (row.cost && !isBarter) button.setType(PurchaseForm.Cost, row.cost[0]);
    else button.setType(PurchaseForm.Receive);
    const isGift = !isTask && !done && !productOf(row) && !Number(row.cost?.[0]?.[1]);
    button.setRedVisible(isFresh || isGift);
    offer(
      this,
      button,
      () => whyNoWay(entry),
      () => (isTask ? this.claimReached(entry) : this.buy(entry)),
    );
  }

  /** The points of its tasks. */
  protected get scoreIcon(): string {
    return signURL("star");
  }

  protected _onClickInfoBtn(): void {
    const { desc } = this._node.config;
    if (desc) openInstruction(desc, "活动说明");
  }

  protected _refreshGiftBtn(): void {
    const { m_btn_gift: button } = this.frame;
    if (!button) return;
    const isLeft = this.gift > 0 && !RechargeMgr.checkGiftIsReward(this.gift);
    button.visible = this.gift > 0;
    button.m_red.visible = isLeft;
    button.grayed = !isLeft;
  }

  /** The free pack that the activity's row names, in the kinds that have one. */
  protected get gift(): number {
    return giftOf(this._node.config);
  }

  protected _onClickGift(): void {
    if (RechargeMgr.checkGiftIsReward(this.gift)) return FloatEffect.upItems("已领取");
    if (this._msgLock.take("gift")) RechargeMgr.GetGiftC2GS(this.gift);
  }

  /** Until when the countdown runs. */
  protected get endTime(): number {
    return this._activityData.rT;
  }

  protected get secondsLeft(): number {
    return Math.max(this.endTime - ServerTime.serverTime, 0);
  }

  protected _refreshRemainTime(): void {
    const left = this.secondsLeft;
    const bar = this.frame.m_timeBar;
    if (bar) bar.title = this.remainText(left);
    if (left === 0) timer.clear(this, this._refreshRemainTime);
  }

  protected get frame(): Frame {
    return this.ui as unknown as Frame;
  }

  protected override redraw(): void {
    if (this.destroyed || !this._node) return;
    this.showFrame();
    this.show();
  }

  private startTimer(): void {
    timer.clear(this, this._refreshRemainTime);
    timer.loop(1000, this, this._refreshRemainTime);
    this._refreshRemainTime();
  }

  private showFrame(): void {
    const { config } = this._node;
    const { m_bg, m_name, m_btn_info, m_deck } = this.frame;
    if (m_bg) m_bg.url = artOf(this._node, "bg");
    if (m_name) m_name.text = config.name;
    if (m_btn_info) m_btn_info.visible = !!config.desc;
    // In a hall its tabs and its way back lie there.
    if (m_deck) m_deck.visible = !this.pageCtrl;
    this._refreshGiftBtn();
  }

  private _onActivityDataChanged(kind?: ActivityChange, ids: number | number[] = []): void {
    if (!this._node) return;
    const changed = [ids].flat();
    const isAnew = kind === ActivityChange.Init;
    if (
      !this.pageCtrl &&
      (isAnew || (kind === ActivityChange.Remove && changed.includes(this._node.id)))
    ) {
      const node = VQActivityManager.ins.getNodeById(this._node.id);
      if (node) {
        node.bindPage(this);
        return this.refresh(node);
      }
      sayEnded(this._node.cfgId);
      return this.close();
    }
    if (kind === ActivityChange.DataChanged && this.nodes.some(({ id }) => changed.includes(id)))
      this.redrawLater();
  }
}

/** A file of the activity's own art. */
export const artOf = ({ config }: VQActivityNode, file: string): string =>
  `dynamic/activity/${config.imagic}/${file}.png`;

export function openInstruction(text: string, title: string): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPlayInstructionView, {
    args: [text, title],
    showAni: enumWindowAniType.Scale,
  });
}

/** A goal is reached; anything else is taken or paid for. */
const isGoal = ({ data, row }: PageEntry): boolean =>
  data.status !== enumStatus.def0 ||
  (!row.cost && !productOf(row) && (row.value2 === null || row.value2 === undefined));

export const isDone = ({ data, row }: PageEntry): boolean =>
  data.status === enumStatus.yilingqu || isSoldOut(row, data);

/** Until a task is done, its button is the way there. */
export function whyNoWay(entry: PageEntry): Reason {
  const isDue = entry.data.status === enumStatus.kelingqu;
  if (!isGoal(entry) || isDue || isDone(entry)) return undefined;
  return entry.row.moduleID ? JumpView.whyNot(entry.row.moduleID) : "还没做完";
}

function limitText({ data, row }: PageEntry): string {
  const day = dayOfEntry(row);
  const from = typeof row.limit === "number" && row.limit > 1 ? `第${row.limit}天起 ` : "";
  const left = row.value2 ? `限购 ${Math.min(data.count, row.value2)}/${row.value2}` : "";
  return (day > 0 ? `第${day}天 ` : from) + left;
}

/** For a page that shows its activity's currencies. */
export function fillPurse(top: UIObject | undefined, { config }: VQActivityNode): void {
  if (top) VQCurrencyBar.fill(top as never, config.currencyBar);
}
