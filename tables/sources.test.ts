import { expect, test } from "vitest";
import { cellTest, readColumnTypes } from "./cellTypes";
import { type NamedRow, readSheets } from "./pack";

/** Columns of this name take goods away. */
const TAKES =
  /cost|consum|price|pay|need|ticket|material|buy|up_?item|upItme|giftneeds|blood|awake_item/i;
/** What is only looked at is neither given nor taken. */
const SHOWS = /show|preview|display/i;
/** Prices that are named otherwise, or by their item alone. */
const PRICES = [
  "VQAntique.fragId",
  "VQArtifact.fragId",
  "VQFate.item",
  "VQFriendshipLedger.item",
  "VQLingbao.fragId",
  "VQPartnerInteractFurniture.item_id",
  "VQPartnerOrnament.item_id",
  "VQRoleTalentActivation.item",
];
/** The marks of what a piece or a new star teaches, which the server counts. */
const LEARNED = ["245", "2540", "2545"];
const OWN_FRAGMENT = "0";
/** Prices that no column names: a horn, locks of marks, the beast's levels, looks, a change of talents. */
const SPENT_OTHERWISE = ["111", "410", "506", "2560", "2811"];
/** The mark of a job: no job asks for it, and nobody gives it. */
const UNUSED = ["108"];
const MATERIAL = 1;

const sheets = readSheets();
const rowsOf = (sheet: string): NamedRow[] => sheets.get(sheet) ?? [];

/** Each goods by its id or key, with the column that names it. */
function goodsOf(isPrice: boolean): Map<string, string> {
  const goods = new Map<string, string>();
  for (const [sheet, types] of readColumnTypes()) {
    for (const [column, type] of types) {
      const place = `${sheet}.${column}`;
      const isListed = PRICES.includes(place);
      if (SHOWS.test(column) || (!isListed && !/ItemPair|ItemKey|Drop/.test(type))) continue;
      const takes = isListed || (TAKES.test(column) && !/reward/i.test(column));
      if (takes !== isPrice) continue;
      const note = (key: unknown) => Boolean(goods.set(String(key), place));
      const read = cellTest(type.replace(/^number\b/, "ItemKey"), {
        ItemKey: note,
        AttrKey: () => true,
      });
      for (const row of rowsOf(sheet)) if (row[column]) read(row[column]);
    }
  }
  return goods;
}

test("whatever a screen asks for can be had somewhere", () => {
  const given = goodsOf(false);
  const general = rowsOf("VQArtifactSetting")[0].generalFrag as [grade: number, item: number][];
  for (const { fragId, quality } of rowsOf("VQArtifact"))
    if (general.some(([grade]) => grade === Math.floor(Number(quality) / 100)))
      given.set(String(fragId), "by the general fragment");
  for (const { drawpoint } of rowsOf("VQGachaGeneral"))
    if (drawpoint) given.set(String((drawpoint as number[])[1]), "with each draw");
  for (const { item_man: look } of rowsOf("VQFashionGiftpack"))
    given.set(String(look), "for money");

  const asked = [...goodsOf(true), ...SPENT_OTHERWISE.map((key) => [key, "in the code"])];
  const missing = asked.filter(
    ([key]) => !given.has(key) && !LEARNED.includes(key) && key !== OWN_FRAGMENT,
  );
  expect(missing).toEqual([]);
});

test("whatever material the player gets is of use", () => {
  const given = goodsOf(false);
  const used = [...goodsOf(true).keys(), ...SPENT_OTHERWISE, ...UNUSED];
  const idle = rowsOf("VQItem").filter(
    ({ id, type }) => type === MATERIAL && given.has(String(id)) && !used.includes(String(id)),
  );
  expect(idle.map(({ name }) => name)).toEqual([]);
});
