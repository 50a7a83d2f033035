/*
 * Checks how reward keys turn into names, icons, qualities and frames, how costs and gains are
 * merged and worded, and what the cells draw and do on a tap. The tables are loaded once while the
 * file is read, and their rows are shared, so a test that changes a row has to put it back. Each
 * test of the cells starts with its own `cell` on the root and an empty `tips`, into which a
 * pretended tips manager writes the arguments of its calls. The heads and pets are imported only
 * for what loading them does.
 */
import { beforeEach, describe, expect, onTestFinished, test } from "vitest";
import { group, NodeEvent, tap, UIObject, uiRoot } from "../../../../engine";
import { loadTables } from "../../../../tables";
import { freshStart } from "../../../../testing/bench";
import { pretend } from "../../../../testing/pretend";
import { recordWith } from "../../../../testing/records";
import { ItemKindEm } from "../../../message/enums";
import { EquipGS2C } from "../../../message/game/EquipGS2C";
import { playerHead } from "../../../res/ui/VQCommon";
import { petIcon } from "../../../res/ui/VQPet/icon";
import { type ItemKey, VQItemTbl } from "../../tbl";
import "../VQHead/VQHead";
import "../VQPet/VQPetIcon";
import { ItemMgr } from "./ItemMgr";
import { entriesOf } from "./RewardEntry";
import { frameOf } from "./rewardLook";
import { VQCommonIcon } from "./VQCommonIcon";
import { VQItem } from "./VQItem";

const ICONS = "dynamic/icon/VQdropIcon/";
const frame = (grade: number) => `dynamic/icon/VQiconQualityBg/item_quality_bg_${grade}.png`;

loadTables();

describe("ItemMgr", () => {
  // The two numbers are the quality as the table has it and the grade of the frame. A quality of
  // 404550's form, 500, is drawn in grade 5, and 1700 ends at 7 because `shownGrade` takes the
  // smaller of the grade and `TOP_GRADE`. For a key without a row the text decides: "NONE" is no
  // number and so a currency, 999_999 an item, both of quality 1.
  test.each<[ItemKey, keyof typeof ItemKindEm, string, string, number, number]>([
    ["gold", "Currency", "玉币", "ui://VQCommon/玉币", 5, 5],
    ["201", "Item", "招灵符", `${ICONS}招灵符.png`, 4, 4],
    [4011, "Artifact", "迟到的铜钟", `${ICONS}迟到的铜钟.png`, 3, 3],
    [5001, "Item", "瞌睡灵珠", `${ICONS}瞌睡灵珠.png`, 4, 4],
    [404550, "Equip", "萤沼金玉头盔", `${ICONS}萤沼金玉头盔.png`, 500, 5],
    [501310, "PetEquip", "竹溪粗布项圈", `${ICONS}竹溪粗布项圈.png`, 100, 1],
    [10105, "Pet", "逐月银犬", `${ICONS}portrait/逐月银犬.png`, 501, 5],
    [10300, "Pet", "重明玉狐", `${ICONS}portrait/霜天玉狐.png`, 1700, 7], // reborn
    [601031, "Collection", "鼻烟壶", `${ICONS}鼻烟壶.png`, 300, 3],
    [1, "Badge", "偷笋鼠", `${ICONS}portrait/偷笋鼠.png`, 300, 3],
    [999_999, "Item", "", "", 1, 1],
    ["NONE", "Currency", "", "", 1, 1],
  ])("%s is a %s", (key, kind, name, icon, quality, grade) => {
    expect([
      ItemMgr.getItemType(key),
      ItemMgr.getItemName(key),
      ItemMgr.getItemIcon(key),
      ItemMgr.getQuality(key),
      frameOf(key),
    ]).toEqual([ItemKindEm[kind], name, icon, quality, frame(grade)]);
  });

  test("an item above grade 7 has frame 7, and its drop icon falls back to its icon", () => {
    const row = VQItemTbl.getCfg(101)!;
    const { quality, icon, dropIcon } = row;
    // Set up before the row is touched, so the old values return even if an expectation below
    // fails.
    onTestFinished(() => void Object.assign(row, { quality, icon, dropIcon }));
    Object.assign(row, { quality: 9, icon: "a", dropIcon: "b" });
    // Grade 9 is cut to 7, and an id without a row counts as quality 1.
    expect([101, 999_999].map((id) => ItemMgr.getQualityFrame(id))).toEqual([frame(7), frame(1)]);
    expect([ItemMgr.ins.getIcon(101), ItemMgr.ins.getIcon(101, true)]).toEqual([
      `${ICONS}a.png`,
      `${ICONS}b.png`,
    ]);
    Object.assign(row, { dropIcon: "" });
    expect(ItemMgr.ins.getIcon(101, true)).toBe(`${ICONS}a.png`);
    // Without a name there is no address at all, rather than a folder followed by ".png".
    Object.assign(row, { icon: "" });
    expect(ItemMgr.ins.getIcon(101)).toBe("");
  });

  test("a cost merges equal keys where they first stand, and leaves the list alone", () => {
    const cost = [
      [101, 2],
      ["GOLD", 5],
      [101, 3],
    ] as const;
    // The 2 and the 3 of 101 become 5 and come before GOLD, since 101 stood first.
    expect(ItemMgr.getDesc(cost)).toBe(
      "[color=#2F7D2C]阅历x5[/color]、[color=#B85A04]玉币x5[/color]",
    );
    // A merge that added up inside the given pairs would leave 5 here.
    expect(cost[0][1]).toBe(2);
  });

  test("a label of an unknown key is white on black", () => {
    const label = { color: "", strokeColor: "" };
    ItemMgr.setLabColorByCfgId(label, "GOLD");
    expect(label).toEqual({ color: "#FFC766", strokeColor: "#94480A" });
    // The same label is used again, so the colours of GOLD have to be overwritten, not just left
    // out.
    ItemMgr.setLabColorByCfgId(label, 999_999);
    expect(label).toEqual({ color: "#ffffff", strokeColor: "#000000" });
  });

  test("deltas become reward lists; gains are summed and hold no loss", () => {
    const inv = {
      itemArr: [{ id: 201, num: 2 }],
      currencyArr: [{ key: "GOLD", val: -60 }],
      equipArr: [
        { id: 7, cfgId: 401110 },
        { id: 8, cfgId: 401110 },
      ],
      adventureArr: [{ id: 1, num: 1 }],
    };
    // Currencies lead although `itemArr` is written first. A piece of equipment counts as 1 under
    // its `cfgId`, not its own `id`, and the adventure gives no pair.
    expect(ItemMgr.getItemArr(inv)).toEqual([
      ["GOLD", -60],
      [201, 2],
      [401110, 1],
      [401110, 1],
    ]);
    // With the flag the two helmets' rows become one pair of 2, and the -60 is dropped.
    expect(ItemMgr.getItemArr(inv, true)).toEqual([
      [201, 2],
      [401110, 2],
    ]);
    // Four pairs from each delta and none from `undefined`: 4 + 0 + 4.
    expect(ItemMgr.getItemArrs([inv, undefined, inv])).toHaveLength(8);
    // Here the flag only sums: the loss stays, as -60 - 60 = -120.
    expect(ItemMgr.getItemArrs([inv, inv], true)).toEqual([
      ["GOLD", -120],
      [201, 4],
      [401110, 4],
    ]);
  });
});

describe("cells", () => {
  let cell: VQItem;
  let tips: unknown[][];
  const shown = () => [cell.m_icon.icon, cell.m_bg.icon, cell.m_count.text];

  beforeEach(() => {
    freshStart();
    cell = uiRoot.addChild(VQItem.createInstance());
    tips = [];
    const showVQTips = (...asked: unknown[]) => tips.push(asked);
    pretend({ FGUITipsManager: { ins: { showVQTips } } });
  });

  test("a reused cell shows only its last key", () => {
    cell.setData(3011, 1_280_000);
    expect([...shown(), cell.shining]).toEqual([`${ICONS}七层小塔.png`, frame(7), "128万", true]);
    // From now on a count of 1 is left blank by `setData`; `setAdventureData` does not look at
    // this limit and still writes "1".
    cell.showCountMin = 2;
    cell.setData(201, 1);
    expect([...shown(), cell.shining]).toEqual([`${ICONS}招灵符.png`, frame(4), "", false]);
    cell.setAdventureData(1, 1);
    expect(shown()).toEqual([`${ICONS}探险骰签.png`, frame(1), "1"]);
    cell.setDataNoBg("GOLD");
    expect(shown()).toEqual(["ui://VQCommon/玉币", "", ""]);
    cell.m_select.visible = true;
    // Equipment is not among the bare kinds, so the picture of GOLD stays, but `take` has already
    // hidden the ring.
    cell.setDataNoBg(401110);
    expect([cell.m_icon.icon, cell.m_select.visible]).toEqual(["ui://VQCommon/玉币", false]);
    // An unknown id counts as an item, so it is drawn, with an empty icon, and clears the old
    // picture.
    cell.setDataNoBg(999_999);
    expect(shown()).toEqual(["", "", ""]);
  });

  test("a tap opens the tips of the key with a click, and reaches the list unless it is stopped", () => {
    let [heard, clicks] = [0, 0];
    // The sound is set on the class and so holds for all objects; it is removed when the test
    // ends.
    UIObject.clickSound = () => clicks++;
    onTestFinished(() => void (UIObject.clickSound = undefined));
    uiRoot.on(NodeEvent.CLICK, null, () => heard++);
    tap(cell);
    cell.setData(311, 1, { isSelf: true, et: 99 });
    tap(cell);
    Object.assign(cell, { showTips: false, stopPropagation: true });
    tap(cell);
    // The first tap finds no key and only reaches the root, the second opens the tips and clicks,
    // and the third is stopped: two heard, one click.
    expect([tips, heard, clicks]).toEqual([[[311, { isSelf: true, et: 99 }]], 2, 1]);
  });

  test("a pet's cell tells what it is, unless it is there to be chosen", () => {
    const row = uiRoot.addChild(group({ m_pet: petIcon() }).create());
    row.m_pet.setData({ cfgId: 10105 });
    tap(row.m_pet);
    // A click handler on the row takes the tap over, so the second one adds no tips.
    row.setClick(() => tips.push(["chosen"]));
    tap(row.m_pet);
    expect(tips).toEqual([[10105], ["chosen"]]);
  });

  test("an entry of a delta hands its own piece to the tips", () => {
    const piece = recordWith(EquipGS2C, { id: 7, cfgId: 401110, pv: 117 });
    const icon = new VQCommonIcon(cell);
    icon.setData(entriesOf({ equipArr: [piece] })[0]);
    tap(cell);
    // The entry holds a copy of the piece, so it is matched by content; `pv` shows that the record
    // itself came through.
    expect(tips).toMatchObject([[401110, { equip: { pv: 117 } }]]);
    icon.setData(ItemMgr.getItemData(401110, 3));
    expect(cell.m_count.text).toBe("3");
  });

  test("a head unpacks its frame, and forgets it for the next player", () => {
    const head = playerHead().create();
    const look = () => [head.m_icon.icon, head.m_frame.icon, head.m_headTitle.icon, head.levelText];
    head.setOtherHead(10_001, 12, 0, 101);
    expect(look().join()).toMatch(/探宝少年.*竹节.*开服元老.*,衔12$/);
    head.setHeroHead(10_001, 25);
    expect(head.levelText).toBe("25级");
    // The same head is used again with zeros, so frame, title and level must be emptied, not kept
    // from the player before.
    head.setOtherHead(0, 0, 0, 0, 2);
    expect(look()).toEqual(["dynamic/VQplayer/head/探宝姑娘.png", "", "", ""]);
    head.clear();
    expect(head.m_c2.selectedIndex).toBe(1);
  });
});
