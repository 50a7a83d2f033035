/** Every so many explorations another player stands before the same treasure, until that is settled. */
import { eCmdType } from "../../../client/message/commands";
import { FunctionOpenType, ReportedFight } from "../../../client/message/enums";
import { toJson } from "../../../client/message/json";
import { contestFor } from "../../../client/src/module/VQTreasureBattle/rules";
import { VQTreasureCompetitionTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { grant, hasEarnedFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { againstPlayer, expectReport, opponentOf } from "../fights";

const WHOLE = 10_000;
const EXPLORATIONS_A_CONTEST = 30;
const CONTESTS_A_DAY = 3;
/** Whom he has met in two days does not come again yet, however well he fits. */
const REMEMBERED_RIVALS = 2 * CONTESTS_A_DAY;

const contestOf = playerState("treasureContest", () => ({
  today: 0,
  /** The day's explorations when the last was settled: the next rival comes with another one. */
  settledAt: 0,
  rowId: 0,
  rival: "",
  /** The last ones, by user name. */
  past: [] as string[],
  isWon: false,
}));

/** A rival who is due by now comes with the next exploration: he meets nobody in a window. */
export function holdRivalBack(player: Player): void {
  contestOf(player).settledAt = player.data.vq_exploreChapterData.battleTimes;
}

export function treasureContests(server: GameServer): void {
  const tell = (player: Player, isNew: boolean): void => {
    const { rival, rowId } = contestOf(player);
    const other = server.findPlayer(rival);
    player.push(
      eCmdType.encounterMet,
      other
        ? {
            numbers: [rowId, Number(isNew)],
            texts: [toJson(opponentOf(other)), guildOf(other)?.data.name ?? ""],
          }
        : { numbers: [0, 0], texts: ["", ""] },
    );
  };

  server.onNewDay((player) => (contestOf(player).today = 0));
  server.onEnter((player) => tell(player, false));

  server.onAnswered((player) => {
    const contest = contestOf(player);
    const { cLv, vq_exploreChapterData } = player.data;
    const due = Math.min(
      CONTESTS_A_DAY,
      Math.floor(vq_exploreChapterData.battleTimes / EXPLORATIONS_A_CONTEST),
    );
    if (contest.rival || contest.today >= due) return;
    if (contest.settledAt === vq_exploreChapterData.battleTimes) return;
    if (!hasEarnedFunction(player, FunctionOpenType.TreasureBattle, server.now)) {
      // On the day that it opens one rival comes, with the next exploration.
      contest.today = due - 1;
      contest.settledAt = vq_exploreChapterData.battleTimes;
      return;
    }
    const row = contestFor(cLv);
    const rival = rivalFor(server, player, row).username;
    const past = [...contest.past, rival].slice(-REMEMBERED_RIVALS);
    const today = contest.today + 1;
    Object.assign(contest, { today, rowId: row.id, rival, past, isWon: false });
    tell(player, true);
  });

  server.onCommand(eCmdType.encounterBegin, (player) => {
    const rival = server.findPlayer(contestOf(player).rival) ?? refuse(Refused.Outdated);
    expectReport(
      player,
      ReportedFight.Contest,
      againstPlayer(player, rival),
      (isWin) => void (contestOf(player).isWon = isWin),
    );
    // He may have grown since, and the report is judged by what he is now.
    tell(player, false);
    return {};
  });

  server.onCommand(eCmdType.encounterEnd, (player, [isWin]) => {
    const contest = contestOf(player);
    const row = VQTreasureCompetitionTbl.getCfg(contest.rowId);
    if (!contest.rival || !row) refuse(Refused.Outdated);
    const inv = grant(player, isWin && contest.isWon ? row.victoryReward : row.failureReward);
    const { vq_exploreChapterData } = player.data;
    Object.assign(contest, { rival: "", settledAt: vq_exploreChapterData.battleTimes });
    vq_exploreChapterData.encounterTimes++;
    return { texts: [toJson(inv)] };
  });
}

/** Whoever comes nearest to a power that is drawn a little below or above the player's. */
function rivalFor(server: GameServer, player: Player, row: VQTreasureCompetitionTbl): Player {
  const { chance, data } = player;
  const { past } = contestOf(player);
  const isWeaker =
    chance.random() * (row.smallOpponentPro + row.bigOpponentPro) < row.smallOpponentPro;
  const share = isWeaker ? chance.int(row.opponentMin, WHOLE) : chance.int(WHOLE, row.opponentMax);
  const distance = (other: Player) =>
    Math.abs(other.seen.combatPower - (data.combatPower * share) / WHOLE);
  return server.everybody
    .filter((other) => other !== player && other.seen.nickname && !past.includes(other.username))
    .reduce((best, other) => (distance(other) < distance(best) ? other : best));
}
