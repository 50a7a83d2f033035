/*
 * Checks that what is remembered on a shared device belongs to the player who set it, and that
 * values of an unexpected form do no harm. The tests change players by setting the user name in
 * `DC.selfVo` and then read the state through the modules that keep it. The last one starts the
 * whole game on a storage filled with foreign values and opens two windows on it.
 */
import { beforeEach, expect, test } from "vitest";
import { storage } from "../../../engine";
import { freshStart, until } from "../../../testing/bench";
import { startOnMainScreen } from "../../../testing/mainScreen";
import { DC } from "../manager/DataCenter";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../manager/FGUI";
import { VQCollectionMgr } from "../module/VQCollection/VQCollectionMgr";
import { EquipMgr } from "../module/VQEquip/EquipMgr";
import { VQExploreSideFBMgr } from "../module/VQExploreSideTower/VQExploreSideFBMgr";
import { getSyntRedSimple, setSyntRedSimple } from "../module/VQGemstone/VQGem";
import { flag, isFlagged, isQuiet, keepQuiet } from "../module/VQOffers/reminders";
import { VQTeamChapterMgr } from "../module/VQTeamChapter/VQTeamChapterMgr";

beforeEach(() => void freshStart());

const collection = () => VQCollectionMgr.ins;
const chapters = () => VQTeamChapterMgr.ins;

// Each change must turn its state from one boolean to the other, as the expectation negates what
// was read before.
test.each<[string, change: () => void, state: () => unknown]>([
  ["a flagged exchange", () => flag(7, true), () => isFlagged(7)],
  ["a quiet day", () => keepQuiet([5], true), () => isQuiet(5)],
  [
    "better pieces",
    () => (EquipMgr.ins.excludeHighPower = false),
    () => EquipMgr.ins.excludeHighPower,
  ],
  [
    "better collectibles",
    () => (collection().excludeHighPower = false),
    () => collection().excludeHighPower,
  ],
  [
    "a suit seen",
    () => collection().setSuitActiveMark(3),
    () => collection().needShowSuitActive(3),
  ],
  [
    "a boss's call",
    () => chapters().noteChapterOpen(1),
    () => chapters().getChapterOpenTime(1) > 0,
  ],
  ["simple dots", () => setSyntRedSimple(false), getSyntRedSimple],
])("%s is one player's own on a shared device", (_, change, state) => {
  // The name is set before the state is read, and it stays set, so `change` below acts for the
  // player read last.
  const stateFor = (username: string) => ((DC.selfVo.username = username), state());
  const before = stateFor("哥哥");
  change();
  // The other player must still see the untouched value, while the first, read again after him,
  // sees his own change.
  expect([stateFor("弟弟"), stateFor("哥哥")]).toEqual([before, !before]);
});

test("each player of a device enters his first side maze once", () => {
  const enters = ["哥哥", "弟弟", "哥哥"].map((username) => {
    DC.selfVo.username = username;
    // Read before the entry is noted, which would turn the answer to false.
    const { isFirstEnter } = VQExploreSideFBMgr.ins;
    VQExploreSideFBMgr.ins.noteEntered();
    return isFirstEnter;
  });
  expect(enters).toEqual([true, true, false]);
});

test("what another version has left under a key keeps nobody out of the game or a window", async () => {
  await startOnMainScreen({
    prepare() {
      const kept = new Map<string, string>();
      // An unset key answers with valid JSON that is an object, so it passes the parser, and
      // whoever expects a list or a number has to cope with it. What the game writes itself is
      // read back as written.
      const getItem = (key: string) => kept.get(key) ?? '{"old":1}';
      const setItem = (key: string, text: string) => void kept.set(key, text);
      storage.backend = { getItem, setItem, removeItem: () => {} };
    },
  });
  const views: UIInfo<FUIBase>[] = [UINameConst.VQFashionView, UINameConst.VQPetTowerDeploy];
  for (const view of views) {
    FGUIManager.ins.createOrOpenPanel2(view);
    // Waiting for the window to become active is the check itself: one that fails to open never
    // gets past here.
    await until(() => FGUIManager.ins.getActivePanel(view.uiName));
  }
});
