/*
 * Shows the filtered events of a crack two to a row and plays out what changes them. Filter
 * choices, data changes, ended rests and redraws lead to _refresh, which rebuilds the events
 * array; rendering and item lookup both rely on its order. The reply to an ordinary event
 * refreshes the list, shows special items and then plays the completion. A fight's result waits
 * until the cave's main view is on top, then runs its dialog and its closing animation.
 */
import "./ItemProxy";

import { timer } from "../../../../../engine";
import { DifengEventType, PopupType } from "../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../message/game/Inventory";
import {
  type EventRow,
  FILTER_TITLES,
  filterIcon,
  _ITEM_H,
  type UI_Item,
  UI_VQDifengView,
} from "../../../../res/ui/VQDifeng";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQDialogGroupTbl, VQDifengEventTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { GetNewFrom } from "../../VQFly/GetNewFrom";
import { VQFlyMgr } from "../../VQFly/VQFlyMgr";
import { isFight, restsUntil } from "../rules";
import {
  DifengChange,
  TaskFilter,
  TypeFilter,
  VQDifengCtr,
  type WaEventReply,
} from "../VQDifengCtr";

/** The events of the selected land's crack, two to a row down the shaft. */
export class VQDifengView extends FUIBase<UI_VQDifengView> {
  static override ui = UI_VQDifengView;

  protected override readonly follows = [EventName.SERVER_TIME_UPDATE];

  private _type0 = TaskFilter.AllTask;
  private _type1 = TypeFilter.AllType;
  private _playAni = true;
  private _specialEvent = false;
  private _curCfgId: number | undefined;
  private events: VQDifengEventTbl[] = [];

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (index, row) => this._renderItem(index, row);
    for (const type of [0, 1] as const) {
      this.showFilter(type, 0);
      this.ui[`m_filter${type}`].onClick(this, () =>
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDiFengFilterView, {
          args: [type, (key) => this._onSelectCondition(type, key)],
        }),
      );
    }
  }

  override onEnable(args?: [isSpecial?: boolean, cfgId?: number] | null): void {
    E.ins.on(EventName.VQ_DIFENG_DATA_CHANGE, this, this._onDataChanged);
    E.ins.on(EventName.VQ_DIFENG_FIGHT_END, this, this._onFightEventComplete);
    this._specialEvent = args?.[0] ?? false;
    this._refresh(args?.[1]);
    // Until here the rows play their entrance and the list scrolls to its focus; later refreshes
    // do neither.
    this._playAni = false;
    E.ins.event(EventName.VQ_DI_FENG_VIEW_OPENED);
  }

  protected override redraw(): void {
    this._refresh();
  }

  private _refresh(cfgId?: number): void {
    const { m_list, m_empty } = this.ui;
    const ctr = VQDifengCtr.ins;
    this.events = ctr.getByFilterType(this._type0, this._type1);
    // Set just while numItems renders the rows, which pass it on to their items; a later render
    // gets undefined.
    this._curCfgId = cfgId;
    // Five events need three rows, the last without a right item.
    m_list.numItems = Math.ceil(this.events.length / 2);
    this._curCfgId = undefined;
    m_empty.visible = this.events.length === 0;
    this.awaitRest();
    if (!this._playAni) return;
    // Without an id the focus is the first event not completed. Index 5 lies in row 2, so the list
    // scrolls to 2 * _ITEM_H; a special event or no match goes to the bottom.
    const focus = this.events.findIndex(({ id }) =>
      cfgId === undefined ? !ctr.isCompleted(id) : id === cfgId,
    );
    if (focus < 0 || this._specialEvent) m_list.scrollPane.scrollBottom();
    else m_list.scrollPane.setPosY(Math.floor(focus / 2) * _ITEM_H);
  }

  /** The first rest that ends shows at once. */
  private awaitRest(): void {
    const now = ServerTime.serverTime;
    const ends = this.events
      .map((event) => restsUntil(VQDifengCtr.ins.getWaDataByEvtId(event.id), event))
      .filter((end) => end > now);
    // Seconds become milliseconds: with now at 100, ends at 130 and 160 give one timer of 30000.
    // The refresh it calls starts the wait for the next end. Without the length check Math.min
    // would return Infinity.
    if (ends.length > 0) timer.once((Math.min(...ends) - now) * 1000, this, this._refresh);
  }

  private _renderItem(index: number, row: EventRow): void {
    // Row 1 takes events 2 and 3; the right one may be undefined after an odd count.
    const [left, right] = [this.events[2 * index], this.events.at(2 * index + 1)];
    if (this._playAni) row.m_t0.play();
    row.m_c1.selectedIndex = right ? 0 : 1;
    row.m_item0.setData(left, this._curCfgId);
    if (right) row.m_item1.setData(right, this._curCfgId);
  }

  private _onSelectCondition(type: 0 | 1, key: number): void {
    // The choice comes from another panel, which may outlast this view.
    if (this.destroyed || this[`_type${type}`] === key) return;
    if (type === 0) this._type0 = key;
    else this._type1 = key;
    this.showFilter(type, key);
    this._refresh();
  }

  private showFilter(type: 0 | 1, key: number): void {
    this.ui[`m_filter${type}`].set({
      icon: filterIcon(type, key),
      title: FILTER_TITLES[type][key],
    });
  }

  private _onDataChanged(type: DifengChange, msg?: WaEventReply, inv?: InventoryAddGS2C): void {
    const cfg = type === DifengChange.Event && VQDifengEventTbl.getCfg(msg?.value2[1] ?? 0);
    if (!cfg) return;
    this._refresh(cfg.id);
    // _onFightEventComplete tells how a fight ended.
    if (isFight(cfg)) return;
    const { uiName } = UINameConst.VQDiFengEventView;
    // The statue stays for a word of thanks.
    if (cfg.type !== DifengEventType.GodStatue || !FGUIManager.ins.getActivePanel(uiName))
      return this._finish(cfg.id, inv);
    const finish = (closed: string) => {
      // Other panels send this signal too, so the listener stays until the event view's name
      // comes, and then removes itself.
      if (closed !== uiName) return;
      E.ins.off(EventName.UI_DESTROYED, this, finish);
      this._finish(cfg.id, inv);
    };
    E.ins.on(EventName.UI_DESTROYED, this, finish);
  }

  private _finish(cfgId: number, inv?: InventoryAddGS2C): void {
    const complete = () => this.playCompletion(cfgId);
    // A special item takes the screen first, and the completion waits until the popups are
    // through.
    if (VQFlyMgr.inst.showSpecialItem(inv, GetNewFrom.VQDrop))
      E.ins.once(EventName.POPUP_ALL_COMPLETE, this, complete);
    else complete();
    DC.floatInv2(inv);
  }

  private _onFightEventComplete(cfgId: number, isWin: boolean): void {
    const cfg = VQDifengEventTbl.getCfg(cfgId);
    if (!cfg) return;
    this._refresh(cfgId);
    const groupId = (isWin ? cfg.dialog2 : cfg.dialog3) ?? 0;
    const callback = () => this._showFightEndAni(cfg, isWin);
    // Tried at once and again at each change of the top page. The first try that finds the cave's
    // main view on top removes the listener, so a result is told once.
    const tell = () => {
      if (!isOnTop()) return;
      E.ins.off(EventName.UI_TOP_PAGE_CHANGED, this, tell);
      if (VQDialogGroupTbl.getCfg(groupId))
        E.ins.event(EventName.START_POPUP, [PopupType.Dialog2, { groupId, callback }]);
      else callback();
    };
    // Whoever has followed the advice after a defeat hears it when he comes back.
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, tell);
    // Comes after the registration, so that a try that succeeds at once finds its listener to
    // remove.
    tell();
  }

  private _showFightEndAni(cfg: VQDifengEventTbl, isWin: boolean): void {
    if (this.destroyed) return;
    // Three outcomes: a defeat, a win that completes the event, and a win that leaves it open.
    if (!isWin) {
      this._showFloat("敌人太过强大，你失败了");
      this._findItemByCfgId(cfg.id)?.m_t0.play();
    } else if (VQDifengCtr.ins.isCompleted(cfg.id)) this.playCompletion(cfg.id);
    else this._showFloat(`${cfg.name}似乎发生了一些变化`);
  }

  private playCompletion(cfgId: number): void {
    const item = this._findItemByCfgId(cfgId);
    item?.m_t0.play();
    item?.m_t1.play(() => {
      // The cell may show another event by the end of the animation, so its state is set only if
      // it still belongs to this id.
      if (item === this._findItemByCfgId(cfgId))
        item.m_c1.selectedIndex = Number(VQDifengCtr.ins.isCompleted(cfgId));
    });
  }

  private _showFloat(text: string): void {
    const { m_floatText: float } = this.ui;
    float.visible = true;
    float.m_content.set({ title: text, alpha: 1, offsetY: 0 });
    float.m_t0.play(() => (float.visible = false));
  }

  private _findItemByCfgId(id: number): UI_Item | undefined {
    const index = this.events.findIndex((event) => event.id === id);
    const row = index < 0 ? undefined : this.ui.m_list.cellAt(Math.floor(index / 2));
    // Index 5 is the right item of row 2. An unknown id gives -1, for which no row is looked up,
    // so the result is undefined.
    return index % 2 === 0 ? row?.m_item0 : row?.m_item1;
  }
}

function isOnTop(): boolean {
  const { topPageName, openingUIArr } = FGUIManager.ins;
  // A panel still being opened counts as covering the view.
  return topPageName === UINameConst.VQBigWorldCaveMainView.uiName && openingUIArr.length === 0;
}
