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
import { newEquip } from "../server/player";
import { race, report } from "./report";

const LIMIT = 1.5;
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

function open(pieces: typeof few): void {
  FGUIManager.ins.closePanel(view.uiName);
  DC.getBagData().equipArr = pieces;
  FGUIManager.ins.createOrOpenPanel2(view, { args: BagTab.Equip });
  clock.tick();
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

const ms = race(
  { few: () => open(few), screenful: () => open(screenful), many: () => open(many) },
  40,
);
report("opening with 20 pieces", ms.few, "ms");
report("2,000 against 20", ms.many / ms.few, "times", LIMIT);
report("2,000 against 100, which fill the window", ms.many / ms.screenful, "times", LIMIT);
// Twenty pieces do not scroll.
const [short, long] = [scroll(screenful), scroll(many)];
report("a frame of scrolling through 2,000", long, "ms");
report("against 100", long / short, "times", LIMIT);
