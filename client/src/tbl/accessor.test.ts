/*
 * Tests the tables from a single row up to a whole container: filling by position, filing under
 * keys, loading, and the two dictionaries beneath. Accessors hold their rows in static state that
 * the tests share, so the order counts: lookups on unloaded accessors come first, and VQSoundTbl
 * must still be unloaded when the container test begins.
 */
import { describe, expect, test, vi } from "vitest";
import { table } from "./accessor";
import { containerText } from "./container";
import { Dictionary, IndexedDictionary } from "./Dictionary";
import { useRows } from "./fixture";
import {
  loadContainer,
  loadSheet,
  sheetRegistry,
  tbl,
  VQMailTbl,
  VQPetTbl,
  VQSoundTbl,
} from "./index";

describe("before the load", () => {
  test("every lookup answers without failing, also when taken off its class", () => {
    for (const [sheet, accessor] of sheetRegistry()) {
      const members = accessor as unknown as Record<string, unknown>;
      const own = [accessor, Object.getPrototypeOf(accessor)].flatMap(Object.getOwnPropertyNames);
      for (const name of own.filter((name) => name !== "prototype")) {
        const member = members[name]; // runs the getters
        const takesRecords = /^get(Desc|Equip|MonsterReward|MaxCollection|Side|RankData)/.test(
          name,
        );
        if (typeof member !== "function" || !/^(get|find)/.test(name) || takesRecords) continue;
        // The bare call leaves `this` undefined, so a lookup that reached its class through `this`
        // would throw here.
        expect(() => member("1", "1", "1"), `${sheet}.${name}`).not.toThrow();
      }
      expect(accessor.DIC, sheet).toBeUndefined();
    }
  });
});

describe("a row", () => {
  test("takes its cells by position: missing ones stay unset, extra ones are dropped", () => {
    const short = new tbl.VQArtifactSign();
    short.init([1, 2, null]);
    // toStrictEqual tells an absent property from an undefined one, so desc and mult must exist as
    // undefined, while the null cell stays null.
    expect({ ...short }).toStrictEqual({
      id: 1,
      type: 2,
      quality: null,
      desc: undefined,
      mult: undefined,
    });
    const long = new tbl.VQArtifactSign();
    long.init([1, 2, 3, "旧", 5, 6]);
    expect(Object.values(long)).toEqual([1, 2, 3, "旧", 5]);
  });

  test("shares its lists with the data", () => {
    const cost = [["GOLD", 5]];
    const row = new tbl.VQShopArtifact();
    row.init([1, null, cost]);
    expect(row.cost).toBe(cost);
  });
});

describe("a sheet", () => {
  test("tells 5 from '5', and a repeated key keeps its place with the later row", () => {
    useRows(VQMailTbl, [{ id: 5, title: "旧" }, { id: 7 }, { id: 5, title: "新" }]);
    expect(VQMailTbl.getCfg("5" as never)).toBeUndefined();
    expect(VQMailTbl.getCfg(5)?.title).toBe("新");
    expect(VQMailTbl.getAllCfg().map((row) => row.id)).toEqual([5, 7]);
  });

  test("with a second key holds each row twice and lists it once", () => {
    class Coins extends table(tbl.VQCurrency, "id", "define") {}
    useRows(Coins, [
      { id: 1, define: "GOLD" },
      { id: 2, define: "MONEY" },
    ]);
    // Four keys lead to two rows, so the dictionary's values would list each row twice; getAllCfg
    // reads the separate list that a second key brings.
    expect(Coins.DIC?.keys).toEqual([1, "GOLD", 2, "MONEY"]);
    expect(Coins.getAllCfg()).toHaveLength(2);
  });

  test.each([
    { accessor: VQMailTbl, isCodeAllowed: true },
    { accessor: table(tbl.VQMail, "id"), isCodeAllowed: false },
    { accessor: VQPetTbl, isCodeAllowed: true }, // has fields of its own
  ])("holds what `init` makes (%#)", ({ accessor, isCodeAllowed }) => {
    const cells = [[50, "短"]];
    const expected = new accessor();
    expected.init(cells[0], new Dictionary());
    // Running init with a dictionary has also entered the expected row, so DIC leads to it;
    // without this the comparison could find that very row.
    accessor.forget();
    if (!isCodeAllowed) {
      // Refuses the first call of Function, as a policy against code made from text would; the
      // loaded row must come out the same.
      vi.spyOn(globalThis, "Function").mockImplementationOnce(function () {
        throw new EvalError("refused");
      });
    }
    loadSheet("short", accessor, cells);
    vi.restoreAllMocks();
    expect(accessor.getCfg(50)).toStrictEqual(expected);
  });

  test("with faults is reported by row and column, and the rest loads", () => {
    const errors = vi.spyOn(console, "error").mockImplementation(() => {});
    const text = containerText({
      VQMailTbl: [["torn"]],
      Nothing: [[1]],
      VQSoundTbl: [[100, "a,\n.mp3"], [null], 7 as never, [101, "b.mp3"]],
    }).replace('"torn"', "torn");
    // A cut text and a wrong one are refused whole: VQSoundTbl stays unloaded, and the exact list
    // of errors below has no entry for them.
    expect([text.slice(0, -9), "<html>"].map(loadContainer)).toEqual([false, false]);
    expect(VQSoundTbl.DIC).toBeUndefined();
    expect(loadContainer(text)).toBe(true);
    expect(errors.mock.calls.flat()).toEqual([
      expect.stringMatching(/^sheet VQMailTbl: .*JSON/),
      "sheet Nothing: no accessor",
      "sheet VQSoundTbl, row 2, id: empty",
      "sheet VQSoundTbl, row 3, not a list of cells",
    ]);
    errors.mockRestore();
    loadSheet("VQSound", VQSoundTbl, [[999]]); // once a run
    expect(VQSoundTbl.DIC?.keys).toEqual([100, 101]);
  });
});

describe("a dictionary", () => {
  test.each([Dictionary, IndexedDictionary])("%o keeps the order of first insertion", (Kind) => {
    const dic = new Kind<number | string, string>();
    // Each value records how many keys there were before its set. The second 3 is no longer
    // rising, so it moves an IndexedDictionary from searching to its full index.
    for (const key of [1, 3, 3, 2, "3", 1]) dic.set(key, `${key}@${dic.keys.length}`);
    expect(JSON.parse(JSON.stringify(dic))).toEqual({
      _keys: [1, 3, 2, "3"],
      _values: ["1@4", "3@2", "2@2", "3@3"],
    });
    expect([dic.get(1), dic.get(4)]).toEqual(["1@4", undefined]);
  });

  test.each([0, 1, 2, 7])("of %i rising keys finds these and no others", (count) => {
    const dic = new IndexedDictionary();
    for (let i = 1; i <= count; i++) dic.set(i * 2, i);
    // Seven keys run from 2 to 14, so this asks between them, below and above. The text "2" must
    // miss although < compares it as a number, and so must NaN, which equals nothing.
    const asked = [...Array(16).keys(), "2", NaN];
    const expected = asked.map((key) => dic.values[dic.keys.indexOf(key)]);
    expect(asked.map((key) => dic.get(key))).toEqual(expected);
    dic.set(2, "later");
    expect(dic.get(2)).toBe("later");
  });

  test("follows an owner who edits its arrays", () => {
    const dic = new Dictionary<string, number>();
    const [keys, values] = [
      ["a", "b"],
      [1, 2],
    ];
    dic.setArr(keys, values);
    expect(dic.get("a")).toBe(1);
    // setArr keeps the arrays themselves, so this edit reaches the dictionary, and get sees it
    // because it searches the keys anew.
    keys[0] = "c";
    expect([dic.get("a"), dic.get("c")]).toEqual([undefined, 1]);
  });
});
