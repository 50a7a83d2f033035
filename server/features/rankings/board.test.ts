import { expect, test } from "vitest";
import { eRankType } from "../../../client/message/enums";
import { RankDataC2GS } from "../../../client/message/game/RankMsg";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import type { Player } from "../../Player";
import { zealOf } from "../../residents/zeal";
import { setUpPlayer } from "../development";
import { onRanking, rankingOf, settleRanking } from ".";

loadTables();

test("of equals whoever had it first stands first, however strong the others become; the keenest residents are early", () => {
  const { server } = freshStart();
  const type = Number(9999) as eRankType; // of no feature
  const scores = new Map<Player, number>();
  onRanking(server, type, (one) => scores.get(one) ?? 0);
  const [early, late] = ["阿满", "小鱼"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned" }),
  );
  const byZeal = server.residents.toSorted((a, b) => zealOf(b, type) - zealOf(a, type));
  const four = [byZeal[0], early, late, byZeal[149]];
  const look = RankDataC2GS.with({ rankIdArr: [type, 1, 10] });
  server.moveClock(7 * SECONDS_PER_DAY);
  for (const week of ["first", "second"]) {
    settleRanking(server, type, { mail: 3100, bands: [] });
    scores.clear();
    for (const one of four) {
      if (!one.isResident) server.moveClock(2 * SECONDS_PER_DAY);
      server.act(one, look);
      scores.set(one, 20);
      server.act(one, look);
    }
    late.data.combatPower = 10 ** 8;
    server.moveClock(3 * SECONDS_PER_DAY);
    const placed = rankingOf(server, type).map(([one]) => four.indexOf(one));
    expect(placed, week).toEqual([0, 1, 2, 3]);
  }
});
