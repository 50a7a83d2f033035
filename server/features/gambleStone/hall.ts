/*
 * Runs the live hall, where one stone at a time is sold at a falling price, cut sign by sign
 * before everybody, shown and settled. An alarm drives the stages through `advance`; a purchase or
 * the buyer's knock moves them on sooner. Every change of stage goes through `turnTo`, which
 * raises the turn number and so silences the alarm set before. What is in the stone is drawn when
 * it is brought out and lies in `inside`, from where `knock` copies it into the public stone.
 * `settle` then pays the buyer and decides the guesses.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  BoutAction,
  FunctionOpenType,
  GambleStoneStage as Stage,
  ServerCounter,
} from "../../../client/message/enums";
import {
  GambleStoneBase,
  GambleStoneData,
  GambleStoneGuessData,
  GambleStoneResultData,
} from "../../../client/message/vq/gambleStone";
import {
  BROKEN,
  Guess,
  isGain,
  isRight,
  priceAt,
  settingsOf,
  takesGuesses,
  whyNoKnock,
} from "../../../client/src/module/VQGambleStone/rules";
import { gamblingOn } from "../../../client/src/module/VQGambleStone/rules/openings";
import {
  VQGambleAuctionSettingTbl,
  VQGambleJadeTbl,
  VQGambleSettingTbl,
  VQGambleStoneSettingTbl,
  VQGambleStoneTbl,
} from "../../../client/src/tbl";
import { dayStart } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import { newLuck } from "../../luck";
import type { Player } from "../../Player";
import { count, grant, pay, requireFunction } from "../../players";
import { hasEarnedFunction } from "../../players/functions";
import { Refused, refuse, refuseIf } from "../../refuse";
import { playerState, stateOf } from "../../state";
import { broadcast } from "../chat/lines";
import { renewFaces } from "../faces";
import { sendMail } from "../mails";
import { boast } from "./boast";
import { guestsIn, visitors, welcome } from "./guests";
import { layOut } from "./pavilion";
import { inspire } from "./residents";
import { cut, drawJade } from "./stones";

/** The server list's first: ids of stones begin with it. */
export const MAIN_SERVER = 1;
/** Between two stones the hall has a look at the pavilion. */
const BREAK_SECONDS = 30;
/** A player's clock may be ahead or behind by so much: the price on his screen still counts. */
const CLOCK_DIFFERENCE = 2;
/**
 * For each player; a further guess pushes out his oldest.
 */
const KEPT_GUESSES = 30;
/** Rows of `VQNotice`. */
const [FINE_JADE, STILL_STONE] = [3700, 3701];

/** What only the server knows of the running stone. */
interface Inside {
  /**
   * `signs` and `jiazhiArr` run side by side: the worth at index 2 is what the stone is worth once
   * the third sign is seen.
   */
  gjId: number;
  signs: number[];
  jiazhiArr: number[];
}

/**
 * `setId` is not cleared when an opening ends, because later visits and claims still read its
 * settings.
 */
const hallOf = stateOf("gambleStoneHall", (server: GameServer) => ({
  chance: newLuck(server, eCmdType.gambleStone1),
  /** Raised by each turn, so that an alarm set before it knows that it is late. */
  turn: 0,
  /** As everybody may see it. */
  stone: null as GambleStoneData | null,
  inside: { gjId: 0, signs: [], jiazhiArr: [] } as Inside,
  setId: 0,
  /** Stones that are still to come in this opening. */
  left: 0,
  /** The day whose stones are counted. */
  day: 0,
  count: 0,
  /** The newest first. */
  results: [] as GambleStoneResultData[],
}));

const guessesOf = playerState("gambleStoneGuesses", () => ({
  /** The newest first. */
  guesses: [] as GambleStoneGuessData[],
}));

const ring = alarm("gambleStoneTurn", (server, turn: number) => {
  // Alarms are not called off. If the buyer knocks during turn 7, the hall is at turn 8 when the
  // alarm of turn 7 rings, and it does nothing.
  if (turn === hallOf(server).turn) advance(server);
});

/** Live, stone after stone: it sinks in price until somebody snatches it, and is cut before all. */
export function hall(server: GameServer): void {
  for (const second of openings())
    server.schedule.daily(`gambleStone${second}`, second, () => {
      const { setId } = gamblingOn(server.openedAt, server.now) ?? {};
      const cfg = setId ? settingsOf(setId) : undefined;
      // The seconds come from all the sets, so the set of the day may have no opening at this one.
      if (!cfg?.opentime.some(([opening]) => opening === second)) return;
      const state = hallOf(server);
      // Sets the number of stones anew; what an earlier opening had left is not added.
      Object.assign(state, { setId, left: cfg.dailyadventure });
      // A stone still in progress is left to finish, and `advance` then goes on with the new
      // number. An empty hall, or one in its break, begins at once, and the raised turn makes the
      // break's own alarm late.
      if (!state.stone || state.stone.stage === Stage.End) ring(server, server.now, ++state.turn);
    });

  server.schedule.daily("gambleStoneDay", 0, () => {
    // Unclaimed winnings go out first, while `setId` is still that of the last opening; then the
    // pavilion is laid out for those who look on, and everybody hears of the new day.
    server.players.forEach(payForgotten);
    visitors(server).forEach(layOut);
    tell(server, server.online);
  });

  server.onEnter((player) => {
    if (!hasEarnedFunction(player, FunctionOpenType.GambleStone, server.now)) return;
    // The empty second text means that nothing was paid or won with this list.
    player.push(eCmdType.gambleStone6, { texts: [toJson(guessesOf(player).guesses), ""] });
    tell(server, [player]);
  });

  server.onCommand(eCmdType.gambleStone1, stone1);
  server.onCommand(eCmdType.gambleStone2, stone2);
  server.onCommand(eCmdType.gambleStone3, stone3);
  server.onCommand(eCmdType.gambleStone5, stone5);
  server.onCommand(eCmdType.gambleStone6, stone6);
}

/**
 * The texts are the same for everybody and are made once; each push gets an array of its own. The
 * guest list is worked out only when asked for, and is otherwise empty.
 */
function tell(server: GameServer, players: readonly Player[], withGuests = false): void {
  const { stone, setId } = hallOf(server);
  const guests = withGuests ? toJson(guestsIn(server, settingsOf(setId))) : "";
  const texts = [stone ? toJson(stone) : "", guests, today(server)] as const;
  for (const player of players)
    if (hasEarnedFunction(player, FunctionOpenType.GambleStone, server.now))
      player.push(eCmdType.gambleStone1, { texts: [...texts] });
}

/**
 * Leaves out the player who acted: he has the news in the answer to his command.
 */
const tellOthers = (player: Player, players: readonly Player[] = player.server.online) =>
  tell(
    player.server,
    players.filter((one) => one !== player),
  );

const requireHall = (player: Player) =>
  requireFunction(player, FunctionOpenType.GambleStone, player.server.now);

/** The stage, or a sign of it, that lasts so long. */
function turnTo(server: GameServer, stage: Stage, seconds: number): void {
  const state = hallOf(server);
  // `eT` is when this stage runs out, and the alarm below is set for the same second.
  if (state.stone) Object.assign(state.stone, { stage, eT: server.now + seconds });
  ring(server, server.now + seconds, ++state.turn);
}

function advance(server: GameServer) {
  const state = hallOf(server);
  const { stone, setId, left } = state;
  const cfg = settingsOf(setId);
  const stage = stone?.stage;
  // A function, because `bringOut` may put another stone in place: it must look at `state.stone`
  // afresh before and after the step.
  const isGuessable = () => !!state.stone && takesGuesses(state.stone, cfg);
  const wasGuessable = isGuessable();
  if (!stone || stone.stage === Stage.End) {
    // The opening is over. No further alarm is set, so the hall stays empty until the next opening
    // rings.
    if (left < 1) return void (state.stone = null);
    bringOut(server);
    turnTo(server, Stage.Sale, cfg.auctiontime);
  } else if (stone.stage === Stage.Wait) turnTo(server, Stage.Process, cfg.stonetime);
  else if (stone.stage === Stage.Process) strike(server, stone);
  else {
    // Comes after the show, but also straight after a sale in which nobody bought; such a stone is
    // never cut or settled.
    turnTo(server, Stage.End, BREAK_SECONDS);
    // For every clock it is past: no other stone follows.
    if (left < 1) stone.eT = server.now - CLOCK_DIFFERENCE;
  }
  // A new stage and the end of the guesses are everybody's news, a new sign only that of those who look on.
  const isNews = state.stone?.stage !== stage || isGuessable() !== wasGuessable;
  tell(server, isNews ? server.online : visitors(server));
  comment(server);
}

/** What the residents do and say at this turn. */
function comment(server: GameServer): void {
  const { stone, setId } = hallOf(server);
  inspire(server, stone, setId);
}

/** The next sign, or with the last one the show and all that was staked on it. */
function strike(server: GameServer, stone: GambleStoneData) {
  const { hitnumber, stonetime, gamebleshowtime } = settingsOf(hallOf(server).setId);
  knock(server, stone);
  // The time until the next sign starts afresh, whether the buyer knocked or the alarm did it for
  // him. With a `hitnumber` of 5, the first four signs end here.
  if (stone.signs.length < hitnumber) return turnTo(server, Stage.Process, stonetime);
  turnTo(server, Stage.Show, gamebleshowtime);
  settle(server, stone);
}

const stone1: CommandHandler<eCmdType.gambleStone1> = (player, [action]) => {
  const { server } = player;
  requireHall(player);
  const { stone, setId } = hallOf(server);
  if (action === BoutAction.Enter) {
    layOut(player);
    // Only a first visit changes the guest list for the others; who opens the hall again does not
    // cause another round of messages.
    if (welcome(player))
      tell(
        server,
        visitors(server).filter((one) => one !== player),
        true,
      );
  } else if (action === BoutAction.Knock) {
    // Only the buyer may knock, and only while the stone is being cut.
    if (stone?.stage !== Stage.Process || stone.username !== player.username)
      refuse(Refused.NoRight);
    refuseIf(whyNoKnock(stone, settingsOf(setId), server.now));
    strike(server, stone);
    // `strike` has changed this same stone. If it is still being cut, the sign concerns only the
    // visitors; after the last sign the stage is new, and everybody online hears of it.
    tellOthers(player, stone.stage === Stage.Process ? visitors(server) : server.online);
    comment(server);
  } else refuse(Refused.BadRequest);
  const guests = action === BoutAction.Enter ? toJson(guestsIn(server, settingsOf(setId))) : "";
  return { texts: [stone ? toJson(stone) : "", guests, today(server)] };
};

const stone2: CommandHandler<eCmdType.gambleStone2> = (player, [price], [stoneId]) => {
  const { server } = player;
  requireHall(player);
  const { stone, setId } = hallOf(server);
  const cfg = settingsOf(setId);
  if (!stone || stone.stoneId !== stoneId) refuse(Refused.Outdated);
  if (stone.stage !== Stage.Sale) refuse(Refused.BoughtByAnother);
  const row = VQGambleStoneTbl.getCfg(stone.gsId)!;
  // The price falls with time, so a clock that runs ahead shows less than the server asks. If it
  // is 1,000 now and 980 in two seconds, an offer of 985 still counts. Written as a negation, the
  // test also refuses a price that is no number.
  if (!(price >= priceAt(row, cfg, stone.sT, server.now + CLOCK_DIFFERENCE)))
    refuse(Refused.PriceChanged);
  // Nobody pays more than the present price: with 1,000 asked now, an offer of 1,050 costs 1,000
  // and one of 985 costs 985.
  const buyNum = Math.min(price, priceAt(row, cfg, stone.sT, server.now));
  // Paid before the name is written on the stone: if the payment is refused, the stone is still
  // for sale.
  const inv = pay(player, [["GOLD", buyNum]]);
  count(player, ServerCounter.RawStones);
  const { username, nickname, headIcon, headUrl, cLv, curTitle } = player.data;
  Object.assign(stone, { username, nickname, headIcon, headUrl, cLv, curTitle, buyNum });
  // Ends the sale at once; the alarm that would have closed it is now late.
  turnTo(server, Stage.Wait, cfg.pendstronetime);
  tellOthers(player);
  comment(server);
  return { texts: [toJson(stone), toJson(inv)] };
};

const stone3: CommandHandler<eCmdType.gambleStone3> = (player, [val], [stoneId]) => {
  requireHall(player);
  const { stone, setId } = hallOf(player.server);
  const cfg = settingsOf(setId);
  if (val !== Guess.Gain && val !== Guess.Loss) refuse(Refused.BadRequest);
  if (!stone || stone.stoneId !== stoneId || !takesGuesses(stone, cfg))
    refuse("这一场已经不能猜了");
  const own = guessesOf(player);
  // One guess for each stone. This check and those above it come before the payment, so a refused
  // guess costs nothing.
  if (own.guesses.some((guess) => guess.stoneId === stoneId)) refuse("这一场你已经猜过了");
  const inv = pay(player, cfg.guessgold);
  const guess = new GambleStoneGuessData();
  GambleStoneBase.copydataB2A(guess, stone);
  guess.val = val;
  // The newest goes in front, and the list is cut at its end.
  own.guesses = [guess, ...own.guesses].slice(0, KEPT_GUESSES);
  return { texts: [toJson(guess), toJson(inv)] };
};

const stone5: CommandHandler<eCmdType.gambleStone5> = (player) => {
  requireHall(player);
  return { texts: [toJson(listedResults(player.server))] };
};

const stone6: CommandHandler<eCmdType.gambleStone6> = (player, _, [stoneId]) => {
  requireHall(player);
  const { guesses } = guessesOf(player);
  const guess = guesses.find((one) => one.stoneId === stoneId) ?? refuse(Refused.Outdated);
  if (!isRight(guess)) refuse(Refused.ConditionUnmet);
  if (guess.status) refuse(Refused.AlreadyClaimed);
  // Marks the reward as taken, which stops a second claim as well as the mail of `payForgotten`.
  guess.status = 1;
  const inv = grant(player, settingsOf(hallOf(player.server).setId).guessreward);
  return { texts: [toJson(guesses), toJson(inv)] };
};

function today({ openedAt, now }: GameServer) {
  const day = gamblingOn(openedAt, now);
  return day ? toJson(day) : "";
}

/** All sets' opening times: which of them count is decided on the day. */
const openings = (): Set<number> =>
  new Set(VQGambleStoneSettingTbl.getAllCfg().flatMap(({ opentime }) => opentime.map(([s]) => s)));

function bringOut(server: GameServer): void {
  const state = hallOf(server);
  const { chance, setId } = state;
  const day = dayStart(server.now);
  // The count starts at 0 with the first stone of a day and runs on through its later openings, so
  // that the ids of one day differ from each other.
  if (state.day !== day) Object.assign(state, { day, count: 0 });
  const row = chance.pick(VQGambleStoneTbl.getAllCfg().filter(({ setid }) => setid === setId));
  const gjId = drawJade(chance, row);
  const { hitnumber } = settingsOf(setId);
  // The whole outcome is fixed here, before the sale. The public stone below gets only its id, its
  // row and its start.
  state.inside = { gjId, ...cut(chance, VQGambleJadeTbl.getCfg(gjId)!, hitnumber) };
  state.stone = Object.assign(new GambleStoneData(), {
    stoneId: [MAIN_SERVER, day, state.count].join("-"),
    sT: server.now,
    gsId: row.id,
  });
  state.count++;
  state.left--;
}

/** Shows the next sign, and from the last guess on what the stone is worth by now. */
function knock(server: GameServer, stone: GambleStoneData): void {
  const state = hallOf(server);
  const { inside } = state;
  const at = stone.signs.length;
  stone.signs.push(inside.signs[at]);
  // With a `guessclose` of 3, the first two signs leave `jiazhi` alone; the third sets it to the
  // worth at index 2, and each later sign renews it.
  if (at + 1 >= settingsOf(state.setId).guessclose) stone.jiazhi = inside.jiazhiArr[at];
}

/** The stone is open: its buyer gets its worth, and every guess is decided. */
function settle(server: GameServer, stone: GambleStoneData): void {
  const state = hallOf(server);
  const { inside, setId } = state;
  // Only now does the public stone tell which jade was in it.
  stone.gjId = inside.gjId;
  const { pic: name } = VQGambleStoneTbl.getCfg(stone.gsId)!;
  const result = new GambleStoneResultData();
  // The signs are copied, so that the result does not share its list with the running stone.
  Object.assign(result, stone, { name, signs: [...stone.signs], timeStamp: server.now });
  // The stone's own `eT` is the end of the show; the result is dated by the moment of the cut.
  result.eT = server.now;
  // Results that have run out are dropped here, so the stored list does not grow without end.
  state.results = [result, ...listedResults(server)];
  const buyer = server.findPlayer(stone.username);
  const { pic: jade } = VQGambleJadeTbl.getCfg(stone.gjId)!;
  if (buyer)
    sendMail(buyer, settingsOf(setId).pendstonemail, {
      values: [name, jade, stone.jiazhi],
      reward: [["GOLD", stone.jiazhi]],
      isPaid: true,
    });
  // A broken stone gets this notice and no more. The praise and the boast are for a buyer who has
  // made a gain; any other ending passes without a notice.
  if (stone.gjId === BROKEN) broadcast(server, STILL_STONE, stone.nickname);
  else if (buyer && isGain(stone)) {
    broadcast(server, FINE_JADE, stone.nickname, jade, stone.jiazhi);
    boast(buyer, name, {
      stone: stone.stoneId,
      name: jade,
      price: stone.jiazhi,
      icon: VQGambleJadeTbl.getIcon(stone.gjId),
    });
  }
  // Goes through all players and not only those online, so that a guess is decided even if its
  // owner has left.
  for (const player of server.players) {
    const { guesses } = guessesOf(player);
    const guess = guesses.find(({ stoneId }) => stoneId === stone.stoneId);
    if (!guess) continue;
    GambleStoneGuessData.refresh(guess, stone);
    player.push(eCmdType.gambleStone6, { texts: [toJson(guesses), ""] });
  }
  for (const visitor of visitors(server))
    visitor.push(eCmdType.gambleStone5, { texts: [toJson(state.results)] });
}

function listedResults(server: GameServer): GambleStoneResultData[] {
  // Without a settings row the time is 0, and nothing is listed.
  const { mail_delet = 0 } = VQGambleAuctionSettingTbl.getCfg() ?? {};
  const listed = hallOf(server).results.filter((one) => server.now < one.timeStamp + mail_delet);
  return renewFaces(server, listed);
}

/** Nobody loses what he has won and left lying for a day. */
function payForgotten(player: Player): void {
  const { server } = player;
  const { setId } = hallOf(server);
  const { guesses } = guessesOf(player);
  // Takes right guesses whose reward was not fetched; `status` is set before each mail, so the
  // next midnight passes them over.
  const forgotten = guesses.filter((guess) => isRight(guess) && !guess.status);
  for (const guess of forgotten) {
    guess.status = 1;
    sendMail(player, VQGambleSettingTbl.getCfg()!.mail, {
      values: [guess.val === Guess.Gain ? "赚" : "亏"],
      reward: settingsOf(setId).guessreward,
      isPaid: true,
    });
  }
  // The list is sent again only if something in it has changed.
  if (forgotten.length > 0) player.push(eCmdType.gambleStone6, { texts: [toJson(guesses), ""] });
}
