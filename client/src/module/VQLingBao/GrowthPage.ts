/*
 * Runs the shared cycle of a page that lists the lingbao of one type beside a large view of the
 * selected one. On enabling, openOn settles type and entry, then redraw fills the list, calls the
 * subclass's refreshView and leaves the tab marks to the end of the frame. A tap on an entry or a
 * type tab passes through select, which also hands the choice to the controller for the other
 * page. Subclasses decide what is listed, how a cell is decorated and which dot feeds the star
 * tab.
 */
import { timer, type UIComponent } from "../../../../engine";
import type { BigLingBao, ChoiceCell } from "../../../res/ui/VQLingBao/parts";
import type { UI_VQLingBaoLvupView } from "../../../res/ui/VQLingBao/growth";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQLingBaoTbl } from "../../tbl";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { showInCell } from "./lingbaoLook";
import { SLOT_TYPES, SlotType } from "./rules";
import { type LingBaoPageArgs, VQLingBaoDevelopMainCtrl } from "./VQLingBaoDevelopMainCtrl";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

type Stage = UIComponent &
  Pick<
    UI_VQLingBaoLvupView,
    "m_top" | "m_panel" | "m_list" | "m_type" | "m_btn_active" | "m_btn_passive" | "m_t0"
  >;

/** What the pages of the develop window share: the stage with one lingbao, and those beside it. */
export abstract class GrowthPage<UI extends Stage> extends FUIBase<UI> {
  protected override readonly follows = [
    EventName.VQ_LING_BAO_BATTLE_UPDATE,
    EventName.STOCK_CHANGED,
  ];

  protected selected: LingBaoPageArgs = { slot: 0, cfgId: 0 };
  protected type: number = SlotType.Active;
  protected entries: LingBaoPageArgs[] = [];
  /** A step has been asked for. What has risen flashes at the redraw after its answer. */
  protected _isShowEff = false;
  /** What the dot of the window's star tab stands for. */
  protected abstract readonly starDot: string;

  private currencyBar: VQCurrencyBar | undefined;

  protected get mgr(): VQLingBaoMgr {
    return VQLingBaoMgr.ins;
  }

  protected get big(): BigLingBao {
    return this.ui.m_panel.m_big;
  }

  protected get starLvId(): number {
    return this.mgr.getLingBaoStarLv(this.selected.cfgId);
  }

  protected abstract entriesOf(type: number): LingBaoPageArgs[];
  protected abstract refreshView(): void;
  protected abstract decorate(entry: LingBaoPageArgs, cell: ChoiceCell): void;

  protected override redraw(): void {
    if (this.destroyed) return;
    this.cancelRedraw();
    this.refreshList();
    this.refreshView();
    // The dots are counted at the end of the frame.
    timer.callLater(this, this.showMarks);
  }

  override onAwake(): void {
    const { ui } = this;
    this.currencyBar = new VQCurrencyBar(ui.m_top);
    this.currencyBar.onAwake();
    const tabs = [
      [ui.m_btn_active, SlotType.Active, "主动那边还空着"],
      [ui.m_btn_passive, SlotType.Passive, "被动那边还空着"],
    ] as const;
    for (const [tab, type, words] of tabs) {
      // A function and not a value, since the entries of a type can change while the page lives.
      // Undefined means that the type has something to show.
      const whyEmpty = () => (this.entriesOf(type).length > 0 ? undefined : words);
      offer(this, tab, whyEmpty, () => this.changeType(type));
    }
  }

  /** Without arguments, the first that is placed. */
  override onEnable(args?: LingBaoPageArgs): void {
    this.currencyBar?.onEnable();
    this._isShowEff = false;
    this.openOn(args);
    this.redraw();
    this.ui.m_t0.play();
  }

  override onDisable(): void {
    this.currencyBar?.onDisable();
  }

  override onDestroy(): void {
    this.currencyBar?.onDestroy();
  }

  protected openOn(args: LingBaoPageArgs | undefined): void {
    // Missing arguments and a cfgId of 0 both leave this undefined, and then SLOT_TYPES alone sets
    // the order of the search.
    const wanted = args?.cfgId ? VQLingBaoTbl.getCfg(args.cfgId)?.type : undefined;
    // One from the bag may be the only one of its kind, and the page of levels lists what is placed.
    const types = wanted ? [wanted, ...SLOT_TYPES] : SLOT_TYPES;
    // The wanted type is tried before the others. If no type has entries, the first one tried
    // stays and the list is empty.
    this.type = types.find((type) => this.entriesOf(type).length > 0) ?? types[0];
    this.entries = this.entriesOf(this.type);
    const chosen = this.entries.find(({ cfgId }) => cfgId === args?.cfgId);
    const entry = chosen ?? this.entries.at(0) ?? args ?? { slot: 0, cfgId: 0 };
    // The other page goes on speaking of a lingbao that this one does not list.
    if (args?.cfgId && !chosen) this.selected = { ...entry };
    else this.select(entry);
    // The controller's pages count from 0 and the types from 1, hence the step of one here and in
    // changeType.
    this.ui.m_type.selectedIndex = this.type - 1;
  }

  /**
   * Keeps a copy, so that the list's own entry is not shared with the arguments of the other page.
   * The pending flash is dropped, or it would play on a lingbao that has not risen.
   */
  protected select(entry: LingBaoPageArgs): void {
    this._isShowEff = false;
    this.selected = { ...entry };
    VQLingBaoDevelopMainCtrl.ins.changeArgs(this.selected);
  }

  protected roll(toRight: boolean): void {
    const { m_leftRoll, m_rightRoll } = this.ui.m_panel;
    (toRight ? m_rightRoll : m_leftRoll).play();
  }

  private showMarks(): void {
    const dots = VQReddotManager.ins;
    const { window } = VQLingBaoDevelopMainCtrl.ins;
    window?.setBtnBlueState(dots.getReddotCount(VQReddotConst.lingbaoLevel) > 0);
    window?.setBtnRedState(dots.getReddotCount(this.starDot) > 0);
  }

  private refreshList(): void {
    const { m_list } = this.ui;
    // Read anew at each redraw, because what was placed or owned may have changed since openOn.
    this.entries = this.entriesOf(this.type);
    m_list.setData(this.entries, (entry, cell) => {
      showInCell(cell.m_slot, entry.cfgId, this.mgr.getLingBaoStarLv(entry.cfgId));
      cell.m_slot.m_select.visible = entry.cfgId === this.selected.cfgId;
      this.decorate(entry, cell);
      cell.setClick(() => this.onClickEntry(entry));
    });
    const { cfgId } = this.selected;
    // The index is -1 when the selected lingbao is not in this list, as openOn allows.
    m_list.leadTo(
      this.entries.findIndex((entry) => entry.cfgId === cfgId),
      cfgId,
    );
  }

  private onClickEntry(entry: LingBaoPageArgs): void {
    // Taken before select overwrites them, since the direction of the roll depends on the old
    // choice.
    const { slot, cfgId } = this.selected;
    if (entry.cfgId === cfgId) return;
    const indexOf = (id: number) => this.entries.findIndex((one) => one.cfgId === id);
    // Placed lingbao compare by slot, so going from slot 2 to slot 4 rolls to the right. Those
    // without a slot carry 0 and compare by their place in the list.
    const isAfter = entry.slot ? entry.slot > slot : indexOf(entry.cfgId) > indexOf(cfgId);
    this.select(entry);
    this.redraw();
    this.roll(isAfter);
  }

  private changeType(type: number): void {
    if (type === this.type) return;
    this.type = type;
    this.ui.m_type.selectedIndex = type - 1;
    // Expects the type to have at least one entry. The tabs are offered with whyEmpty for the case
    // that it has none.
    this.select(this.entriesOf(type)[0]);
    this.redraw();
    this.roll(type === SlotType.Passive);
  }
}
