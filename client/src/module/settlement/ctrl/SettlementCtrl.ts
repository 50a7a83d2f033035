import { timer } from "../../../../../engine/core";
import { enumInvZ7Z8Str, enumItemType, ItemKindEm, PopupType } from "../../../../message/enums";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { type ItemPair, VQItemTbl } from "../../../tbl";
import { ShowType } from "../../../VQDefines";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { tellBesides } from "../../item/tellBesides";
import { pairOf, type RewardEntry } from "../../item/RewardEntry";
import { PopupExecutor } from "../../popup/PopupExecutor";
import { GetRewardMgr } from "../../VQGetReward/GetRewardMgr";

const { tp_8, tp_14, tp_15, tp_24, tp_25, tp_31 } = enumItemType;
const MAIL = "MailMsg-";
const GREAT_SACRIFICE = "antiqueSacrifice-big";

/** The gains of daily tasks: after a showcase there is no list. */
const WITHOUT_LIST = /^daily(_3in1|.?super)?$/;
/** As long as a find flares up. */
const SHOWCASE_MS = 1800;
/** More would try the player's patience, and the popup queue's. */
const MOST_SHOWCASES = 3;

/** Frames, looks, titles and what stands in the dog's home. */
const HAD_ONCE: readonly number[] = [tp_8, tp_14, tp_15, tp_24, tp_25, tp_31];

type Delta = Partial<InventoryAddGS2C>;

/** One entry of a settlement's list. */
export interface ISettlementItemData extends RewardEntry {
  offsetX?: number;
  /** False on the first entry: the showcases are all that is shown. */
  allowItemList?: boolean;
}

/** Shows gains in the reward view, one popup after another. */
export class SettlementCtrl extends PopupExecutor<Delta | Delta[]> {
  static get ins(): SettlementCtrl {
    return single(SettlementCtrl);
  }

  /** The source tag of the gain that is being shown. */
  dataZ7z8Str = "";
  dataArr: ISettlementItemData[] = [];
  /** The entries that have a showcase before the list, and how many of them have had it. */
  singleShowArr: ISettlementItemData[] = [];
  singleIndex = 0;
  /** Milliseconds after which the list closes by itself; 0 is never. */
  autoCloseTime = 0;

  private isShowing = false;
  /** What has come meanwhile, and has no window of its own. */
  private besides: ItemPair[] = [];

  constructor() {
    super(PopupType.Settlement);
    E.ins.on(EventName.SETTLEMENT_VIEW_SHOW_COMPLETED, this, this.onShowCompleted);
    E.ins.on(EventName.INVENTORY_ADD_GS2C, this, this.onGain);
  }

  showVQGetReward(inventory: Delta): void {
    this.dataZ7z8Str = inventory.z7z8Str ?? "";
    const entries = GetRewardMgr.parseVQData(inventory);
    if (entries.length === 0) return this.finish();
    for (const entry of entries) {
      if (this.dataZ7z8Str === MAIL) entry.showType = ShowType.NoShow;
      if (this.dataZ7z8Str === GREAT_SACRIFICE) entry.isextra2 = GetRewardMgr.icons2[1];
    }
    // One that a feature has opened itself would keep its own entries.
    closeList();
    this.isShowing = true;
    this.besides = [];
    this.dataArr = entries;
    this.singleShowArr = entries.filter(hasShowcase).slice(0, MOST_SHOWCASES);
    this.singleIndex = 0;
    this.showNext();
  }

  /** `type` 1 forgets the source tag. */
  onCloseSingleView(type = 0): void {
    if (type === 1) this.dataZ7z8Str = "";
    const isLast = ++this.singleIndex >= this.singleShowArr.length;
    const wantsList =
      this.dataArr[0].allowItemList !== false && !WITHOUT_LIST.test(this.dataZ7z8Str);
    if (isLast && !wantsList) this.onShowCompleted();
    else this.showNext();
  }

  /** Whoever waits for the reward view to close goes on also when there was none. */
  override finish(): void {
    this.isShowing = false;
    timer.clear(this, this.onCloseSingleView);
    timer.clear(this, closeList);
    E.ins.event(EventName.SETTLEMENT_VIEW_CLOSED);
    E.ins.event(EventName.SETTLEMENT_VIEW_CLOSED2, this.dataZ7z8Str);
    super.finish();
  }

  /** Several deltas are one summary, under the first one's tag. */
  protected show(data: Delta | Delta[]): void {
    const [first, ...others] = [data].flat();
    const sum = new InventoryAddGS2C().copydata(first);
    for (const other of others) sum.addInv(other);
    this.showVQGetReward(sum);
  }

  /** Gains do not rise over the list: what a second piece is worth, say, is told in words. */
  private onGain(delta: InventoryAddGS2C): void {
    if (!this.isShowing || delta.z7z8Str !== enumInvZ7Z8Str.floatingText) return;
    const gains = ItemMgr.getItemArr(delta, true);
    const second = (delta.itemArr ?? []).find(isSecondPiece);
    if (second) {
      const name = ItemMgr.getItemName(second.id);
      return FloatEffect.upItems(`已经有${name}了，化作${ItemMgr.getDesc(gains, true)}`);
    }
    if (gains.length === 0) return;
    this.besides.push(...gains);
    timer.callLater(this, this.tellBesides);
  }

  /** Several that come at once are one line. */
  private tellBesides(): void {
    tellBesides(this.besides);
  }

  private showNext(): void {
    const single = this.singleShowArr.at(this.singleIndex);
    if (single) {
      E.ins.event(EventName.VQ_SHOW_ITEM, [{ id: Number(pairOf(single)[0]) }, true]);
      timer.once(SHOWCASE_MS, this, this.onCloseSingleView);
      return;
    }
    this.openView(UINameConst.VQGetRewardView, { args: this.dataArr });
    if (this.autoCloseTime > 0) timer.once(this.autoCloseTime, this, closeList);
  }

  private onShowCompleted(): void {
    if (this.isShowing) this.finish();
  }
}

function hasShowcase(entry: RewardEntry): boolean {
  if (entry.showType === ShowType.NoShow || entry.type !== ItemKindEm.Item) return false;
  return Boolean(VQItemTbl.getCfg(Number(pairOf(entry)[0]))?.spdropshow);
}

/** Of some things one is enough: the server takes the second for its worth. */
function isSecondPiece({ id, num }: { id: number; num: number }): boolean {
  const type = VQItemTbl.getCfg(id)?.type ?? 0;
  if (num >= 0 || !HAD_ONCE.includes(type)) return false;
  // Points are of the frames' type. They are spent, as experience is on a level.
  return type !== tp_8 || DC.selfVo.titleData.hfArr.some(({ cfgId }) => cfgId === id);
}

function closeList(): void {
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.SETTLEMENT_VIEW_CLOSED2]: [tag: string];
  }
}
