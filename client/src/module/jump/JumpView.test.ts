import { beforeAll, expect, test } from "vitest";
import { loadTables } from "../../../../tables";
import { UINameConst } from "../../manager/FGUI";
import { VQActivity1Tbl, VQGamePanelTbl, VQGuildWorldActivityTbl } from "../../tbl";

beforeAll(() => loadTables());

test.each([
  [
    "the way of every function",
    () => VQGamePanelTbl.getAllCfg().map(({ data }) => String(data[0])),
  ],
  ["every activity", () => VQActivity1Tbl.getAllCfg().map(({ clientkey }) => clientkey)],
  ["every activity of a guild", () => VQGuildWorldActivityTbl.getAllCfg().map((row) => row.uiName)],
])("%s leads to a built view", (_, namesOf) => {
  const names = namesOf();
  expect(names).not.toEqual([]);
  expect(names.filter((name) => !UINameConst.getUIInfoByKey(name)?.view)).toEqual([]);
});
