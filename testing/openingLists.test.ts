/** Many lists keep the order of their table, in which what the player has come for may lie far down. */
import { expect, test } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { ItemGS2C } from "../client/message/game/ItemGS2C";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { starsOf } from "../client/src/module/VQYaoMingLu/rules/book";
import { VQFairyFettetsTbl, VQRogueScoreRewardTbl } from "../client/src/tbl";
import { textsOnScreen } from "../engine";
import { play, until } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { VETERAN } from "./tapper";

/** The last one of the first book. */
const BOND = "夜班同事";
/** Of the labyrinth's ten rewards. */
const CLAIMED = 8;

const NEXT: [view: ViewName, what: string][] = [
  // He holds gems up to the tenth level, of which only the lower half can be combined yet.
  ["VQGemstoneSyntView", "五级红宝石"],
  ["VQYaoMingLuFettersView", BOND],
  ["VQRogueLabyrinthView", "3200"],
];

test("a list opens on what can be made, raised or reached next", async () => {
  await startOnMainScreen({
    ...VETERAN,
    prepare(player) {
      VETERAN.prepare(player);
      const { bagData, vq_rogueData } = player.data;
      const { id: bond } = VQFairyFettetsTbl.rows.find((row) => row.fettersName === BOND)!;
      const [{ needBadge }] = starsOf(bond);
      bagData.badgeArr.push(...needBadge.map(([id, num]) => ItemGS2C.of(id, num)));
      vq_rogueData.scoreRewards = VQRogueScoreRewardTbl.rows.slice(0, CLAIMED).map(({ id }) => id);
    },
  });
  const hidden: string[] = [];
  for (const [name, what] of NEXT) {
    const window: UIInfo<FUIBase> = UINameConst[name];
    FGUIManager.ins.createOrOpenPanel2(window);
    const { ui } = await until(() => FGUIManager.ins.getActivePanel(window.uiName));
    await play(500);
    if (!textsOnScreen(ui).includes(what)) hidden.push(`${name}: ${what}`);
    FGUIManager.ins.closeAllPanel();
  }
  expect(hidden).toEqual([]);
});
