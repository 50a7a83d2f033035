import { eCmdType } from "../../../message/commands";
import { FunctionOpenType, PlayType } from "../../../message/enums";
import { signURL } from "../../../res/ui/VQCommon";
import { UI_VQPlayMainList } from "../../../res/ui/VQPlayMain";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { type ItemPair, VQGameplayTutorialTbl, VQGamePlayTbl } from "../../tbl";
import { showTutorial } from "../Tips/showRules";
import { isUnderWay } from "../VQAncientTomb/rules";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildGVGMgr } from "../VQGuildGVG/VQGuildGVGMgr";
import { LadderMgr } from "../VQLadderBattle/LadderMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { PlayMethodsListItem } from "./PlayMethodsListItem";
import { goto } from "./VQPlayMethodsUtils";

/** Plays whose tutorial goes by another number than they. */
const TUTORIALS: Record<number, number> = { [PlayType.Tomb]: 18, [PlayType.GambleStone]: 201 };
const TITLES = ["玩法", "探宝团", "冒险", "切磋", "组队", "赛季", "闲趣"];

/** A run that was broken off waits where it was left, and has been paid for. */
const isBegun: Record<number, (() => boolean) | undefined> = {
  [PlayType.Rogue]: () => !DC.selfVo.vq_rogueData.isEnd,
  [PlayType.Tomb]: () => isUnderWay(DC.tombData),
  [PlayType.Travel]: () => DC.selfVo.travelData.cfgId !== 0,
};

/** The plays of one group. */
export class VQPlayMainList extends FUIBase<UI_VQPlayMainList> {
  static override ui = UI_VQPlayMainList;

  protected override readonly follows = [
    EventName.STOCK_CHANGED,
    EventName.UI_TOP_PAGE_CHANGED, // he comes back from a play
  ];

  private type = 1;

  override onEnable([type]: readonly [type: number] = [1]): void {
    this.type = type;
    GSMIns.onGranted(eCmdType.getTombData, this, this.refresh);
    this.refresh();
    // A group with a single play leads on at once.
    const rows = VQGamePlayTbl.dataByType[type] ?? [];
    if (rows.length === 1) {
      this.close();
      goto(rows[0].id);
    } else if (DC.tombMaxLayer === undefined && rows.some(({ id }) => id === PlayType.Tomb))
      DataCenter.reqTombData();
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const rows = (VQGamePlayTbl.dataByType[this.type] ?? [])
      // Towns that do not climb together yet have no ladder.
      .filter(({ id }) => id !== PlayType.Ladder || LadderMgr.inst.isOpen)
      .sort((a, b) => a.order - b.order);
    this.ui.m_ribbon.title = TITLES[this.type] ?? TITLES[0];
    this.ui.m_list.setData(rows, (row, cell, index) => {
      const item = new PlayMethodsListItem(row.id, cell);
      const isOpen = item.checkOpen(row.id) ?? false;
      cell.m_state.selectedPage = isOpen ? "open" : "closed";
      cell.m_title.text = row.name;
      cell.m_desc.text = row.desc;
      cell.m_medal.icon = signURL(row.name);
      const waits = isOpen && isBegun[row.id]?.() === true;
      cell.m_go.title = waits ? "接着走" : "前往";
      cell.m_cost.visible = isOpen && !waits && isWorthTelling(row.cost?.at(0));
      cell.m_cost.show(row.cost);
      cell.m_note.text = "";
      item.showProxy();
      const tutorial = TUTORIALS[row.id] ?? row.id;
      cell.m_btn_info.visible = tutorial in VQGameplayTutorialTbl.objByType;
      cell.m_btn_info.setClick(() => showTutorial(tutorial));
      VQReddotManager.ins.bindReddot(cell.m_red, VQReddotConst[row.red ?? ""]);
      cell.setClick(() => {
        if (isOpen) goto(row.id, index);
        else if (row.funcOpenId === FunctionOpenType.guildGVG) VQGuildGVGMgr.ins.mayEnter();
        else VQFunctionOpenMgr.showNotOpenHint2(row.funcOpenId ?? 0);
      });
    });
  }
}

/** Most plays have free tries, and a ticket is for one more: only who holds one needs to know. */
function isWorthTelling(price: ItemPair | undefined): boolean {
  if (!price) return false;
  const [key, count] = price;
  return Number.isNaN(Number(key)) || DC.getItemCostNum(key) >= count;
}
