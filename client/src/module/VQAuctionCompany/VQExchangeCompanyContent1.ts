/*
 * Lists the goods that can be traded on the tab chosen in m_type, narrowed by the name search. The
 * goods are read from DataCenter.exShowCfgs in onAwake, and prices and counts are laid over them
 * from DataCenter.exListByType. reqExList sends a request and draws nothing; refresh draws, and
 * runs again on VQ_EX_UPDATE. Tab indexes count from 0 but ex_type from 1, so every conversion
 * between them adds or subtracts one.
 */
import { clock, timer } from "../../../../engine";
import { ExchangeSide } from "../../../message/enums";
import { UI_VQExchangeCompanyContent1 } from "../../../res/ui/VQAuctionCompany";
import { DataCenter } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { VQExchangeCompanySettingTbl, type VQExchangeCompanyTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { NameSearch } from "./NameSearch";
import { LOOK_MS, MarketMode, openMarket } from "./openMarket";

const THROTTLE_MS = 1000;
/** On this tab the newest items come first. */
const SUNDRIES = 3;

/** What can be traded, with its lowest price. */
export class VQExchangeCompanyContent1 extends FUIBase<UI_VQExchangeCompanyContent1> {
  static override ui = UI_VQExchangeCompanyContent1;

  showExchangeAllArr: VQExchangeCompanyTbl[] = [];
  showExchangeArr: VQExchangeCompanyTbl[] = [];
  private ex_type = 0;
  /**
   * Minus infinity lets the first unforced request through, whatever the clock says.
   */
  private lastTime = -Infinity;
  private search!: NameSearch;

  override onAwake(): void {
    const { ui } = this;
    this.showExchangeAllArr = DataCenter.exShowCfgs;
    this.search = new NameSearch(ui, this, {
      names: () => this.showExchangeAllArr.map(({ id }) => ItemMgr.getItemName(id)),
      onChosen: (name) => {
        // If several goods share a name, the last one decides. A row with ex_type 3 selects index
        // 2.
        const row = this.showExchangeAllArr.findLast(({ id }) => ItemMgr.getItemName(id) === name);
        if (row) ui.m_type.selectedIndex = row.ex_type - 1;
      },
      search: () => {
        this.turnToFound();
        this.refresh();
      },
    });
    ui.m_type.onChanged(this, () => {
      this.reqExList();
      this.refresh();
    });
    DataCenter.reqEXSellasklist(ExchangeSide.Both);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_EX_UPDATE, this, this.refresh);
    E.ins.on(EventName.VQ_EX_ONE_HANDLER_UPDATE, this, () => this.reqExList(true));
    // A purchase raises no event of its own: the item's window closes.
    E.ins.on(EventName.UI_DESTROYED, this, (uiName) => {
      if (uiName === UINameConst.VQExchangeCompanyInfo.uiName) this.reqExList(true);
    });
    this.search.watch(this);
    timer.loop(LOOK_MS, this, () => this.reqExList());
    // The last one may have gone with the line.
    this.reqExList(true);
    this.refresh();
  }

  protected override redraw(): void {
    this.reqExList(true);
  }

  /**
   * Asks for the prices of the current tab. A forced call or a change of tab gets through at once.
   * Other calls are dropped, not delayed, within a second of the last unforced one: after one at
   * 5000, a call at 5600 is dropped and one at 6000 passes.
   */
  reqExList(force = false): void {
    const type = this.ui.m_type.selectedIndex + 1;
    const isForced = force || type !== this.ex_type;
    this.ex_type = type;
    // Forced requests leave lastTime alone, so they do not hold back the next regular one.
    if (!isForced) {
      if (clock.now - this.lastTime < THROTTLE_MS) return;
      this.lastTime = clock.now;
    }
    DataCenter.reqEXlist(type);
  }

  /** Of all tabs. */
  private get found(): VQExchangeCompanyTbl[] {
    const text = this.search.lastContentStr;
    return this.showExchangeAllArr.filter(({ id }) => ItemMgr.getItemName(id).includes(text));
  }

  /**
   * Leaves the tab alone if it holds a match or if nothing matches anywhere; otherwise it turns to
   * the tab of the first match.
   */
  private turnToFound(): void {
    const { m_type } = this.ui;
    const types = this.found.map(({ ex_type }) => ex_type - 1);
    if (types.length > 0 && !types.includes(m_type.selectedIndex)) m_type.selectedIndex = types[0];
  }

  private refresh(): void {
    const { ui } = this;
    const type = ui.m_type.selectedIndex + 1;
    const found = this.found.filter((row) => row.ex_type === type);
    this.showExchangeArr = type === SUNDRIES ? found.toSorted((a, b) => b.id - a.id) : found;
    const icon = ItemMgr.getItemIcon(VQExchangeCompanySettingTbl.auction_currency ?? "");
    // Undefined until the list of this tab is there. A known list without the item means that none
    // is on sale, and the price falls back to first_price.
    const market = DataCenter.exListByType[type];
    ui.m_empty.visible = found.length === 0;
    ui.m_list.setData(this.showExchangeArr, (row, cell) => {
      const entry = market?.find(({ cfgId }) => cfgId === row.id);
      const onSale = row.getNum(entry?.sellNum ?? 0);
      cell.m_item.showTips = false;
      cell.m_item.setData(row.id, row.first_number);
      cell.m_name.text = ItemMgr.getItemName(row.id);
      const offer = onSale > 0 ? `在卖${StringUtils.convertNum(onSale)}个` : "卖空了";
      // Until the house has answered, nobody knows.
      cell.m_count.text = market ? offer : "";
      cell.m_icon.url = icon;
      cell.m_price.text = market ? String(entry?.price ?? row.first_price) : "";
      cell.m_mark.visible = (entry?.askNum ?? 0) > 0;
      // While the list is unknown the goods count as open, so nothing is marked as sold too early.
      cell.m_state.selectedPage = onSale > 0 || !market ? "open" : "sold";
      cell.setClick(() => openMarket(MarketMode.Buy, row));
    });
  }
}
