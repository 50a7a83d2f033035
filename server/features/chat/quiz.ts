/** The storyteller's questions in the world's chat. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { enumChatType, QuizState } from "../../../client/message/enums";
import { QuestionType } from "../../../client/src/module/VQQuestion/rules";
import {
  type ItemPair,
  VQPlayingHouseTbl,
  VQPlayinghouseRewardTbl,
  VQQuestionTbl,
} from "../../../client/src/tbl";
import { weekday } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { newLuck } from "../../luck";
import { drawByWeights, grant, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState, stateOf } from "../../state";
import { isOnline } from "../friends/presence";
import { sendMail } from "../mails";
import { LEAST_LEVEL } from "./answers";
import { broadcast } from "./lines";
import { SCENES } from "./scenes";
import { repertoireOf, speakSoon } from "./speech";
import { sceneFor } from "./topics";

const CHAT_QUIZ = 1; // type of `VQPlayinghouseReward`
const FREE_NOTICE = 10009;
/** Every other question one of the residents knows, and thinks for so long: a quick player is ahead of him. */
const RESIDENTS = { share: 0.5, least: 20, most: 60 };
/**
 * Multiplied by the day's right answers when the mail goes out, so three of them bring 3000 MONEY.
 */
const MAILED_FOR_EACH: ItemPair[] = [["MONEY", 1000]];
/** What the asker's row of the rewards is for. */
enum Result {
  /**
   * Compared with `rewardtype` of the reward rows, so these numbers must stay those of the table.
   */
  First = 1,
  Right = 2,
  Wrong = 3,
}

/**
 * `time` is when the running question was put, and serves as its key: players' answers and the
 * resident's alarm are matched against it.
 */
const askedOf = stateOf("chatQuiz", (server: GameServer) => ({
  chance: newLuck(server),
  question: 0,
  time: 0,
  isSolved: false,
  /** The last ones, which wait for their next turn. */
  past: [] as number[],
  /** What residents have called out who knew it, the last one at the end. */
  cheers: [] as number[],
}));
/**
 * `answeredAt` holds the `time` of the question he answered last, so a new question needs no reset
 * here. `right` and `bigPrizes` count for one day.
 */
const answersOf = playerState("quizAnswers", () => ({ answeredAt: 0, right: 0, bigPrizes: 0 }));

const solve = alarm("chatQuizResident", (server, time: number) => {
  const asked = askedOf(server);
  const awake = server.residents.filter(
    (one) => one.seen.shipGrade >= LEAST_LEVEL && isOnline(one),
  );
  // The alarm may ring after the next question has opened or a player has been first. With nobody
  // awake the question stays unsolved, and the first prize can still be won.
  if (asked.time !== time || asked.isSolved || awake.length === 0) return;
  // From here on a right answer from a player earns `Result.Right`, no longer `Result.First`.
  asked.isSolved = true;
  const [cheer] = sceneFor(server, asked.cheers, SCENES.quiz, server.residents);
  speakSoon(repertoireOf(server).chance.pick(awake), enumChatType.world, cheer, { wait: 1 });
});

export function quiz(server: GameServer): void {
  const row = VQPlayingHouseTbl.getQuestionCfg();
  if (!row) return;
  const { open_time, over_time, interval_time, active_time, preview, name, week_open } = row;
  const questions = VQQuestionTbl.getAllCfg().filter(({ type }) => type === QuestionType.Quiz);
  // Asked anew at each run, since the jobs are registered once and the weekday goes on changing.
  const isDay = () => week_open.includes(weekday(server.now));

  // Times are seconds of the day, and `over_time` itself still gets a question: 36000 to 43200 by
  // 3600 gives 10:00, 11:00 and 12:00. Read as a moment of 1970 in UTC, 36000 prints as "10:00"
  // whatever the machine's time zone. The time in the job's name keeps the rounds apart.
  for (let time = open_time; time <= over_time; time += interval_time) {
    // The hour holds for whoever reads it after a fight, or later among the system's lines.
    const hour = new Date(time * 1000).toISOString().slice(11, 16);
    server.schedule.daily(`chatQuizPreview${time}`, time - preview, () => {
      if (isDay()) broadcast(server, FREE_NOTICE, `${name}：凳子摆好了，${hour}在世界频道出题。`);
    });
    server.schedule.daily(`chatQuiz${time}`, time, () => {
      if (!isDay()) return;
      const asked = askedOf(server);
      const { id } = asked.chance.pick(questions.filter((one) => !asked.past.includes(one.id)));
      // Half of the questions wait: of 60, the last 30 asked are left out of the draw. Keeping all
      // of them would in the end leave nothing to pick from.
      const past = [...asked.past, id].slice(-questions.length / 2);
      Object.assign(asked, { question: id, time: server.now, isSolved: false, past });
      for (const player of server.online)
        player.push(eCmdType.gjjQuestion, { numbers: [id, server.now, QuizState.Open] });
      const { chance } = repertoireOf(server);
      const { share, least, most } = RESIDENTS;
      // The players have their question by now; only the resident's part is dropped.
      if (server.settings.idleResidents || server.online.length === 0) return;
      // The second `server.now` tells the alarm which question it belongs to, as another may be
      // running when it rings.
      if (chance.random() < share) solve(server, server.now + chance.int(least, most), server.now);
    });
  }

  // The end is exclusive: a question put at 1000 with 300 seconds takes answers up to 1299.
  const isOpen = () => server.now < askedOf(server).time + active_time;

  server.onEnter((player) => {
    const { question, time } = askedOf(server);
    if (!isOpen()) return;
    // Whoever comes back within the time gets the same question with its first `time`, so leaving
    // neither prolongs it nor gives a second try.
    const state = answersOf(player).answeredAt === time ? QuizState.Answered : QuizState.Open;
    player.push(eCmdType.gjjQuestion, { numbers: [question, time, state] });
  });

  server.onNewDay((player) => {
    const answers = answersOf(player);
    const { right } = answers;
    if (right > 0)
      sendMail(player, row.mail, {
        values: [right],
        reward: times(MAILED_FOR_EACH, right),
        isPaid: false,
      });
    // Cleared only after the mail has read `right`. `answeredAt` stays, or a question answered
    // just before the day turned could be answered again.
    Object.assign(answers, { right: 0, bigPrizes: 0 });
  });

  server.onCommand(eCmdType.gjjAnswer, (player, [question, option]) => {
    const asked = askedOf(server);
    const answers = answersOf(player);
    // The id is compared too, so an answer to the previous question does not count for the one now
    // open.
    if (question !== asked.question || !isOpen()) refuse("这一题收卷了");
    if (answers.answeredAt === asked.time) refuse(Refused.AlreadyClaimed);
    if (![1, 2, 3, 4].includes(option)) refuse(Refused.BadRequest);
    // `turn` is the number of the right option. Without a row this is NaN, which equals no option.
    const isRight = Number(VQQuestionTbl.getCfg(question)?.turn) === option;
    const result = !isRight ? Result.Wrong : asked.isSolved ? Result.Right : Result.First;
    // Wrong answers are noted as well: there is one try for each question.
    answers.answeredAt = asked.time;
    answers.right += Number(isRight);
    // Has to follow the choice of `result`, or the first right answer would find the question
    // solved already. A wrong one leaves it open for the others.
    asked.isSolved ||= isRight;
    const rows = VQPlayinghouseRewardTbl.getAllCfg().filter(({ type }) => type === CHAT_QUIZ);
    const prize = rows.find(({ rewardtype }) => rewardtype === result) ?? refuse(Refused.NotOpen);
    // Past the day's limit the big prize weighs 0, and the draw is between the other two.
    const bigRate = answers.bigPrizes < row.big_limit ? prize.reward_big_rate : 0;
    const reward = drawByWeights(
      player.chance,
      [prize.reward_big, prize.reward_small, prize.reward],
      [bigRate, prize.reward_small_rate, prize.reward_rate],
    );
    answers.bigPrizes += Number(reward === prize.reward_big);
    // His own row comes first: the wheel looks there for what he has won.
    const others = rows.filter((other) => other !== prize);
    return {
      numbers: [Number(isRight)],
      texts: [toJson([prize, ...others].map(({ id }) => id)), toJson([grant(player, reward)])],
    };
  });
}
