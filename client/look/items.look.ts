/*
 * Lays out item cells, heads and attribute lines on a sheet over the whole game, and opens the
 * pages that explain or compare attributes. catalogue goes through the tables page by page, while
 * itemCells sets the special cases side by side: states, badges, large counts and empty cells.
 * detail and compare open a page for the player's own data and then leave the tapping to tapAll.
 * Sorting orders from 1000 upwards keep the sheet, its cells and its lines above the game and
 * above each other in that order.
 */
import { column, grid, shape, tap, tapText, type UIComponent, uiRoot } from "../../engine";
import { FuncModuleEnum, MODULE_GROWTH_LINES } from "../message/enums";
import { EquipGS2C } from "../message/game/EquipGS2C";
import { OtherDataGS2C } from "../message/game/OtherDataGS2C";
import { colours, inset, itemCell, playerHead, UI_VQPetEquipIcon } from "../res/ui/VQCommon";
import { UI_AttrGenericInfo, UI_AttrSpecialInfo } from "../res/ui/VQCommon/attributeLines";
import { UI_AttrGeneric, UI_AttrSpecial } from "../res/ui/VQEquipReplace";
import { DC } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { ItemMgr } from "../src/module/item/ItemMgr";
import { entriesOf } from "../src/module/item/RewardEntry";
import { VQCommonIcon } from "../src/module/item/VQCommonIcon";
import type { VQItem } from "../src/module/item/VQItem";
import {
  AttrGeneric,
  AttrGenericInfo,
  AttrSpecial,
  AttrSpecialInfo,
} from "../src/module/VQProp/attributeLines";
import { recalculate, sumLines } from "../src/module/VQProp/growthLines";
import { type ItemKey, VQCurrencyTbl, VQItemTbl, VQPropTbl } from "../src/tbl";
import { inGame, settle, until } from "./scene";

/**
 * Eighteen rows of the ten columns. Four pages reach 720 keys, so tables that grow past this need
 * a further export.
 */
const A_PAGE = 180;

/** An empty grid over the whole game. */
function sheet(columns: number, gap: number): UIComponent {
  uiRoot.addChild(shape(colours.deep, { inset: 0 }).create()).sortingOrder = 1000;
  const cells = uiRoot.addChild(grid({ columns, gap, padding: [24, 20] }, {}).create());
  cells.sortingOrder = 1001;
  return cells;
}

/** Every currency and item of the tables, a page at a time. */
const catalogue = (page: number) =>
  inGame(() => {
    const keys = [
      ...VQCurrencyTbl.getAllCfg().map((row) => row.define),
      ...VQItemTbl.getAllCfg().map((row) => row.id),
    ];
    const cells = sheet(10, 8);
    // Page 1 takes keys 180 to 359. slice stops at the end of the list, so a last page may be
    // partly filled or empty.
    for (const key of keys.slice(page * A_PAGE, (page + 1) * A_PAGE)) {
      cells.addChild(itemCell(97).create()).setData(key);
    }
  });

export const itemsAll1 = catalogue(0);
export const itemsAll2 = catalogue(1);
export const itemsAll3 = catalogue(2);
export const itemsAll4 = catalogue(3);

export const itemCells = inGame(() => {
  const cells = sheet(6, 16);
  // The look is assigned before setData, so that fields such as showQualityIcon already hold when
  // the cell is drawn.
  const cell = (key: ItemKey, count = 0, look: Partial<VQItem> = {}) => {
    const made = cells.addChild(Object.assign(itemCell().create(), look));
    made.setData(key, count);
    return made;
  };
  const badged = { showQualityIcon: true };
  // Each count goes with the key at the same place: 1 with GOLD, 2,000,000,000 with 607. They
  // climb so that the shortened forms of large numbers can be seen next to plain ones.
  [1, 20, 9999, 86_432, 1_280_000, 2_000_000_000].forEach((count, at) =>
    cell(["GOLD", "MONEY", "POWER", 201, 401, 607][at], count),
  );
  for (const key of [401110, 402220, 403330, 404440, 405550, 410670]) cell(key, 0, badged);
  for (const key of [10301, 10303, 20105, 30307, 10153, 10200]) cell(key, 1, badged);
  for (const key of [601031, 610051, 3011, 4012, 5001, 37]) cell(key, 2);
  // States are chosen after setData, so they stand over whatever it has set.
  cell(201, 5).m_state.selectedPage = "claimed";
  cell(202, 5).m_state.selectedPage = "locked";
  cell(303, 1).setRed(true);
  cell(104, 3).m_select.visible = true;
  cell(3003, 0, { starCount: 3, levelText: "12级" });
  cell(0).m_state.selectedPage = "add";
  cell(0).setDataNoBg("GOLD");
  cell(0).setAdventureData(1, 1);
  cell(999_999, 1);
  for (const key of [3001, 3003, 3011]) {
    // Copied before the extra picture is added, so the mark does not stay on the data that ItemMgr
    // gave out.
    const entry = { ...ItemMgr.getItemData(key, 1), isextra2: "dynamic/sign/gift.png" };
    new VQCommonIcon(cell(0)).setData(entry, true);
  }
  for (const cfgId of [0, 501310, 503430, 502520, 502363, 510670]) {
    // The remainder gives each piece a different number without a second list: 501310 becomes
    // 1310, 510670 becomes 670, and 0 stays 0.
    const piece = EquipGS2C.with({ cfgId });
    cells.addChild(UI_VQPetEquipIcon.create()).setData(piece, cfgId % 5000);
  }

  const head = () =>
    cells.addChild(
      playerHead()
        .with({ margin: [70, 14, 20, 14] })
        .create(),
    );
  head().showSelfHeadIcon(true, true);
  head().setOtherHead(0, 3, 0, 0, 2);
  head().setOtherHead(120_005, 30, 0, 101);
  head().setOtherHead(50_022);
  head().setOtherHead(7, 12, 7, 203);
  // A head that is cleared without ever having shown anybody.
  head().clear();

  const lines = uiRoot.addChild(column({ left: 150, width: 780, top: 1510, gap: 8 }, {}).create());
  lines.sortingOrder = 1002;
  ["攻击:3260", "绝技增伤:15.5%"].forEach((text, at) => {
    const line = new AttrGenericInfo().wrap(lines.addChild(UI_AttrGenericInfo.create()));
    line.setData(text);
    line.setControlIndex(at);
  });
  // Qualities go up by place, 3, 4 and 5. The third text is a whole sentence, which shows how a
  // line copes with much more than a name and a number.
  ["生命:1.8万", "克制增伤:2.6%", "挂机多攒10分钟。口袋上的花纹还能藏糖，藏得下三颗半。"].forEach(
    (prop, at) =>
      new AttrSpecialInfo()
        .wrap(lines.addChild(UI_AttrSpecialInfo.create()))
        .setData({ prop, quality: at + 3 }),
  );

  const paper = lines.addChild(inset({ gap: 0 }, {}).create());
  // Places 0 and 1 are generic lines and place 2 is a special one; the place also picks the page
  // of m_c1.
  ["攻击:3260", "生命:1.8万", "克制增伤:2.6%"].forEach((text, at) => {
    const line =
      at < 2
        ? new AttrGeneric().wrap(paper.addChild(UI_AttrGeneric.create()))
        : new AttrSpecial().wrap(paper.addChild(UI_AttrSpecial.create()));
    line.setData(text);
    line.ui.m_c1.selectedIndex = at;
  });
});

const detail = (module: FuncModuleEnum, ...taps: string[]) =>
  inGame(async () => {
    // Sums the growth lines that belong to this module alone, so an empty module leads to an empty
    // page.
    const data = VQPropTbl.getPropData(sumLines(MODULE_GROWTH_LINES[module], DC.selfVo), module);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPropDetail2View, {
      args: [data, DC.selfVo, module],
    });
    await tapAll("总览", taps);
  });

export const VQPropDetail2View = detail(FuncModuleEnum.Equip);
export const propDetailEmpty = detail(FuncModuleEnum.Soul);
export const propDetailGroups = detail(FuncModuleEnum.Equip, "详情", "防御");

const compare = (...taps: string[]) =>
  inGame(async () => {
    // Starts from the player's own data and changes it in places, so the comparison has gains,
    // losses and gaps while the rest stays equal.
    const other = new OtherDataGS2C().copydata(DC.selfVo);
    Object.assign(other, {
      nickname: "名字很长的提灯老伙计",
      shipGrade: 36,
      cLv: 12,
      headIcon: 30_002,
    });
    other.shipLvArr = [20, 20, 18];
    other.deputyData.deputyPosArr.splice(1, 1);
    // The change depends on the slot: idx 1 loses three levels, idx 4 keeps its level and idx 6
    // gains two, so both sides win somewhere.
    other.equipData.equipPosArr.forEach((slot) => (slot.level += slot.idx - 4));
    other.equipData.equipPosArr[2].equArr = [];
    // Has to come after the last change, because the attributes follow from levels and equipment
    // and would otherwise still be those from before.
    recalculate(other);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPropCompareView, { args: other });
    await tapAll("养成", taps);
  });

export const VQPropCompareView = compare("装备");
export const propCompareAttributes = compare("属性");
export const propCompareLineup = compare("阵容");

/**
 * Waits for the first word without tapping it, as a sign that the page is there. Before each tap
 * the screen has to settle, since the tap before it may still be changing what can be found.
 */
async function tapAll(first: string, taps: string[]): Promise<void> {
  await until(first);
  for (const text of taps) {
    await settle();
    tapText(text);
  }
}

export const itemCellTapped = inGame(async () => {
  const cell = uiRoot.addChild(itemCell().with({ left: 460, top: 500 }).create());
  // The second piece in the bag, so the bag must hold at least two.
  const piece = DC.getBagData().equipArr[1];
  new VQCommonIcon(cell).setData(entriesOf({ equipArr: [piece] })[0]);
  await settle();
  tap(cell);
  // These words stand in the piece's details, so their coming shows that the tap on the cell has
  // opened them.
  await until("附加属性");
});
