/** The one-tap layout of the soul plates: from 300 stones, within one frame of a phone. */
import { VQ_oneHSData } from "../client/message/vq/VQHorcruxMsg";
import { VQHPData } from "../client/src/module/VQHQ/rules/VQHPData";
import { VQHQ2PanMapTbl, VQHQ2StoneTbl } from "../client/src/tbl";
import { Chance } from "../engine/core";
import { loadTables } from "../tables";
import { race, report } from "./report";

const STONES = 300;
const FRAME_MS = 1000 / 60;
/** A cheap phone beside the machine that runs this. */
const PHONE = 6;

loadTables();
const chance = new Chance().seed(26);
const shapes = VQHQ2StoneTbl.getCfgArrByColor(1);
const bagOf = (least: number) =>
  Array.from({ length: STONES }, (_, id) => {
    const { square: cfgId } = chance.pick(shapes.filter(({ number }) => number >= least));
    return VQ_oneHSData.with({ id, cfgId, colorArr: [1] });
  });

/** Without small stones some plates cannot be filled, and the search goes on to its limit. */
for (const [name, least] of [
  ["all shapes", 1],
  ["large ones only", 3],
] as const) {
  const stones = bagOf(least);
  const slowest = VQHQ2PanMapTbl.getAllCfg().map(({ id }) => {
    const pan = new VQHPData();
    pan.resetBottom(id);
    return race({ layout: () => pan.tryLayoutStones(stones) }).layout;
  });
  report(`${STONES} soul stones, ${name}`, Math.max(...slowest) * PHONE, "ms", FRAME_MS);
}
