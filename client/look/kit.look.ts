/*
 * Puts two gallery views on a running game and fills them with set contents. Each scene loads its
 * modules inside the inGame callback, makes the view, adds its ui to uiRoot and then hands it the
 * data. The rankings share one builder that differs only in the number of players, so the full and
 * the empty board go through the same path.
 */
import { uiRoot } from "../../engine";
import type { ItemPair } from "../src/tbl";
import { inGame } from "./scene";

const NAMES = [
  "云娘",
  "石敢当",
  "柳青",
  "老秦",
  "名字很长很长很长很长的小鱼",
  "铁心",
  "木生",
  "阿九",
];

export const kitGoals = inGame(async () => {
  const [{ GoalsView }, { VQCurrencyTbl, VQItemTbl }] = await Promise.all([
    import("../gallery/filled"),
    import("../src/tbl"),
  ]);
  const [first, second] = VQCurrencyTbl.getAllCfg();
  // Keeps rows 0, 9, 18 and so on. The first five of them are shown, with amounts 1 to 5.
  const items = VQItemTbl.getAllCfg().filter((_, at) => at % 9 === 0);
  const view = GoalsView.make();
  uiRoot.addChild(view.ui);
  view.awake();
  view.enable([
    [first.define, 9_000_000],
    [second.define, 20],
    ...items.slice(0, 5).map(({ id }, at): ItemPair => [id, at + 1]),
  ]);
});

const ranking = (count: number) =>
  inGame(async () => {
    const [{ RanksView }, { DC }, { ServerTime }] = await Promise.all([
      import("../gallery/filled"),
      import("../src/manager/DataCenter"),
      import("../src/utils/ServerTime"),
    ]);
    // Index 5 takes the player's own username, so the own row needs a count of at least 6, and a
    // count of 0 gives an empty list. Power falls as 2,864,000, 1,432,000, 954,667.
    const players = Array.from({ length: count }, (_, at) => ({
      username: at === 5 ? DC.selfVo.username : `u${at}`,
      nickname: NAMES[at % NAMES.length],
      headIcon: 1 + (at % 8),
      cLv: 90 - at,
      fName: at % 3 === 2 ? "" : "青铜古道",
      power: Math.round(2_864_000 / (1 + at)),
    }));
    const { m_ranks, m_time } = uiRoot.addChild(RanksView.make().ui);
    m_time.until(ServerTime.serverTime + 200_000);
    m_ranks.show(players, ({ power }) => ({ score: power }));
  });

export const kitRanks = ranking(50);
export const kitRanksEmpty = ranking(0);
