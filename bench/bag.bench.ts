/** The bag's equipment tab with 2,000 pieces against one with 20. */
import "../client/src/controllers";

import { DC } from "../client/src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { BagTab } from "../client/src/module/VQBag/VQBagCtrl";
import { VQEquipmentTbl } from "../client/src/tbl";
import { clock } from "../engine";
import { startHeadless } from "../engine/headless";
import { createGameServer } from "../server";
import { setUpPlayer } from "../server/features/development";
import { newEquip } from "../server/players";
import { race, report } from "./report";

const LIMIT = 1.5;
const OPENING_FRAMES = 4;
const SCROLL_FRAMES = 120;
/** A brisk swipe. */
const SCROLL_STEP = 40;

startHeadless();
const player = setUpPlayer(createGameServer({}), { account: "阿满", sample: "seasoned" });
DC.selfVo.copydata(player.data);
DC.getBagData().itemArr = [];

const rows = VQEquipmentTbl.getAllCfg();
const bagOf = (count: number) =>
  Array.from({ length: count }, () => newEquip(player, player.chance.pick(rows).id));
const [few, screenful, many] = [20, 100, 2000].map(bagOf);
const { VQBagMainView: view } = UINameConst;
await FGUIManager.ins.preload(view);

/** The time of each frame, from the tap until the list fills the window. */
function open(pieces: typeof few): number[] {
  FGUIManager.ins.closePanel(view.uiName);
  DC.getBagData().equipArr = pieces;
  return Array.from({ length: OPENING_FRAMES }, (_, frame) => {
    const start = performance.now();
    if (frame === 0) FGUIManager.ins.createOrOpenPanel2(view, { args: BagTab.Equip });
    clock.tick();
    return performance.now() - start;
  });
}

/** Each frame at its best of many openings, taken in turn so that a busy machine slows all alike. */
function bestFrames(bags: (typeof few)[]): number[][] {
  const rounds = Array.from({ length: 40 }, () => bags.map(open));
  return rounds.reduce((best, round) =>
    best.map((frames, bag) => frames.map((ms, frame) => Math.min(ms, round[bag][frame]))),
  );
}

/** Down and up again, so that a short list keeps moving too. */
function scroll(pieces: typeof few): number {
  open(pieces);
  const { scrollPane } = FGUIManager.ins.getActivePanel(view.uiName)!.ui.m_equip.m_list;
  const swipe = () => {
    for (let frame = 0; frame < SCROLL_FRAMES; frame++) {
      scrollPane.setPosY(SCROLL_STEP * Math.abs((frame % 40) - 20), false);
      clock.tick();
    }
  };
  return race({ swipe }).swipe / SCROLL_FRAMES;
}

const openings = bestFrames([few, screenful, many]);
const stalls = openings.map((frames) => Math.max(...frames));
const sums = openings.map((frames) => frames.reduce((sum, ms) => sum + ms));
report("longest frame of opening with 20 pieces", stalls[0], "ms");
report("2,000 against 20", stalls[2] / stalls[0], "times", LIMIT);
// Twenty pieces fill less than half of the window.
report("all frames together, 2,000 against 20", sums[2] / sums[0], "times");
report("against 100, which fill the window", sums[2] / sums[1], "times", LIMIT);
// Twenty pieces do not scroll.
const [short, long] = [scroll(screenful), scroll(many)];
report("a frame of scrolling through 2,000", long, "ms");
report("against 100", long / short, "times", LIMIT);
