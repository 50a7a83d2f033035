/*
 * Takes one guess a round from each player, whether what he brought is real or fake, and judges
 * them together when the round ends. The command writes the guess into handedIn; the daily job
 * draws the prizes, mails them, puts the verdicts before the older ones and empties handedIn for
 * the next round. From the same state seenBy builds both the answer to a command and what is
 * pushed to those looking on.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType } from "../../../client/message/enums";
import type { AppraisalVerdict } from "../../../client/message/vq/appraisal";
import {
  appraisalAt,
  AppraisalStage,
  PAVILION,
  pavilionRow,
  roundsOf,
  Verdict,
} from "../../../client/src/module/VQAppraisal/rules";
import { settingsOf } from "../../../client/src/module/VQGambleStone/rules";
import { VQPlayinghouseRewardTbl } from "../../../client/src/tbl";
import { weekday } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { newLuck } from "../../luck";
import type { Player } from "../../Player";
import { drawByWeights, requireFunction } from "../../players";
import { refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { stateOf, transientState } from "../../state";
import { renewFaces } from "../faces";
import { sendMail } from "../mails";
import { regulars } from "./guests";

const KEPT_VERDICTS = 30;
/** So many of the residents have brought something, too. */
const RESIDENTS_A_ROUND = 3;

export const pavilionOf = stateOf("appraisal", (server: GameServer) => ({
  chance: newLuck(server, eCmdType.appraisal),
  /** What was handed in this round: by user name, what its owner thinks of it. */
  handedIn: {} as Record<string, Verdict>,
  verdicts: [] as AppraisalVerdict[],
}));
/**
 * Whoever sends the command is added, and nothing here takes him out again; lookersOn leaves out
 * those who are offline.
 */
const visitorsOf = transientState((_: GameServer) => new Set<Player>());
const lookersOn = (server: GameServer) =>
  server.online.filter((one) => visitorsOf(server).has(one));

/** Two evenings a week the master looks at whatever the players bring her, and says what it is. */
export function appraisal(server: GameServer): void {
  const row = pavilionRow();
  for (const round of roundsOf(row))
    server.schedule.daily(`appraisal${round}`, round + row.active_time, () => {
      if (!row.week_open.includes(weekday(server.now))) return;
      // The judging comes first, so that seenBy shows the new verdicts and no guess from the round
      // just ended.
      judge(server);
      for (const player of lookersOn(server))
        player.push(eCmdType.appraisal, { texts: [seenBy(player)] });
    });

  server.onCommand(eCmdType.appraisal, (player, [guess]) => {
    requireFunction(player, FunctionOpenType.GambleStone, server.now);
    visitorsOf(server).add(player);
    if (guess === 0) return { texts: [seenBy(player)] };
    wholeNumber(guess, Verdict.Real, Verdict.Fake);
    const { handedIn } = pavilionOf(server);
    if (appraisalAt(server.now).stage !== AppraisalStage.Running) refuse("这一轮收完了");
    if (Object.hasOwn(handedIn, player.username)) refuse("这一轮云娘已经收下你的东西了");
    handedIn[player.username] = guess;
    return { texts: [seenBy(player)] };
  });
}

function seenBy({ server, username }: Player) {
  const { handedIn, verdicts } = pavilionOf(server);
  // Only an own key counts, since a user name such as "constructor" would otherwise find what
  // plain objects inherit. 0 stands for nothing handed in.
  const guess = Object.hasOwn(handedIn, username) ? handedIn[username] : 0;
  const { participate, playernumber } = settingsOf();
  const present = lookersOn(server).length + regulars(server, participate, playernumber).length;
  return toJson({ guess, present, verdicts: renewFaces(server, verdicts) });
}

/** Whoever knew what he had gets the next better prize. */
function judge(server: GameServer): void {
  const pavilion = pavilionOf(server);
  const { chance } = pavilion;
  const rows = VQPlayinghouseRewardTbl.getAllCfg().filter(({ type }) => type === PAVILION);
  const { participate, playernumber } = settingsOf();
  const brought = { ...pavilion.handedIn };
  for (const { username } of chance
    .shuffle(regulars(server, participate, playernumber))
    .slice(0, RESIDENTS_A_ROUND))
    brought[username] = chance.int(Verdict.Real, Verdict.Fake);
  let bigPrizes = 0;
  for (const [username, guess] of Object.entries(brought)) {
    const owner = server.findPlayer(username);
    if (!owner) continue;
    const row = chance.pick(rows);
    const rates = [row.reward_rate, row.reward_small_rate, row.reward_big_rate];
    // A right guess lifts the draw by one: 0 becomes 1, a small prize, and 1 becomes 2, enough for
    // a big one. A draw of 2 becomes 3 and stays big, hence the test for 2 or more.
    const drawn = drawByWeights(chance, [0, 1, 2], rates) + Number(guess === row.rewardtype);
    // Residents get no big prize and use up none of the limit. Whoever is shut out here falls to
    // the small prize, as his draw is still above 0.
    const hasBig = drawn >= 2 && !owner.isResident && bigPrizes < pavilionRow().big_limit;
    bigPrizes += Number(hasBig);
    const prize = hasBig ? row.reward_big : drawn > 0 ? row.reward_small : row.reward;
    sendMail(owner, pavilionRow().mail, { values: [row.describe], reward: prize, isPaid: false });
    const { nickname } = owner.data;
    pavilion.verdicts.unshift({ username, nickname, cfgId: row.id, guess, time: server.now });
  }
  // New verdicts go to the front, so the oldest are cut: of 28 kept and 5 new ones, the last 3 go.
  pavilion.verdicts.splice(KEPT_VERDICTS);
  pavilion.handedIn = {};
}
