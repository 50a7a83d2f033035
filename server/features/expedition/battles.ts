/*
 * Puts three opponents before the player, drawn from real players near a target strength, and lets
 * him fight one of them. `meetRivals` opens a battle by storing its id and the rivals on the
 * board; the commands refuse once these are gone, and `endBattle` clears them after a win. The
 * power shown for a rival is the target, not his own, so the fight scales his units to match it.
 */
import { eCmdType } from "../../../client/message/commands";
import { eTeamtype } from "../../../client/message/enums";
import type { Anabasis, ExpeditionRival } from "../../../client/message/vq/playModeData";
import { IDAllocator } from "../../../client/src/module/combat/logic";
import { makePlayerInitParams } from "../../../client/src/module/combat/world";
import {
  freeExchangeAt,
  rivalPower,
  withHeld,
} from "../../../client/src/module/VQExpedition/rules";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import {
  type AttrPair,
  ExpdFightTbl,
  ExpdSettingTbl as Settings,
  VQExpdTreasureTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { onServerFight } from "../fights";
import { raised } from "../guildWorld/battles";
import { boardFor, mapOf, sendBoard, tripOf } from "./trip";

/**
 * A grade is the rival's place counted from 1, and also the ending of the `rankfix` and `reward`
 * columns read for him.
 */
const GRADES = [1, 2, 3] as const;
/** An opponent is drawn among so many of about the right strength. */
const CANDIDATES = 6;
const ATTRIBUTES = 1;

/** Those who bar the way: three at a time, of whom one is fought. */
export function expeditionBattles(server: GameServer): void {
  server.onCommand(eCmdType.expeditionRivals, (player) => {
    const board = boardFor(player);
    const fight = ExpdFightTbl.getCfg(board.battle) ?? refuse(Refused.Outdated);
    // Until the free exchange is due, each one costs items and leaves the waiting time alone; a
    // free one starts the wait anew.
    if (server.now < freeExchangeAt(board)) player.send(pay(player, Settings.battlefresh1 ?? []));
    else board.exchangeTime = server.now;
    board.rivals = drawRivals(player, fight);
    sendBoard(player);
    return {};
  });

  onServerFight(server, eTeamtype.expedition, (player, { row }) => {
    const board = boardFor(player);
    const fight = ExpdFightTbl.getCfg(board.battle) ?? refuse(Refused.Outdated);
    const grade = GRADES[row - 1] ?? refuse(Refused.BadRequest);
    const rival = board.rivals[row - 1] ?? refuse(Refused.Outdated);
    const other = server.findPlayer(rival.username) ?? refuse(Refused.NoSuchPlayer);
    // He fights with the strength that was shown.
    const share = rivalPower(board, row - 1) / Math.max(other.data.combatPower, 1);
    const scale = ["ATK", "DEF", "HP"].map((name): AttrPair => [
      `${name}_MULTI`,
      Math.round((share - 1) * WHOLE),
    ]);
    const ids = new IDAllocator();
    // Week and reward are fixed at the start, since the board may have changed by the time the
    // fight is settled.
    const { week } = tripOf(player);
    const reward = withHeld(board, fight[`reward${grade}`], true);
    return {
      fight: {
        red: makePlayerInitParams(ids, other.data).map((unit) =>
          raised(raised(unit, scale), fight.buff),
        ),
        blue: [
          makePlayerInitParams(ids, player.data).map((unit) => raised(unit, heldRaises(board))),
        ],
      },
      settle({ isWin }) {
        // A defeat leaves battle and rivals in place, so he can try again.
        if (!isWin) return;
        // The week may have taken its board away meanwhile: the fight pays all the same.
        if (tripOf(player).week === week) {
          // Within the same week, a battle that is already over or replaced pays nothing. This
          // keeps two fights started for one battle from both being rewarded.
          if (board.battle !== fight.id) return;
          endBattle(board);
          sendBoard(player);
        }
        return { reward: grant(player, reward) };
      },
    };
  });
}

/** Somebody stands on the square on which the player has come to rest. */
export function meetRivals(player: Player): void {
  const { board } = tripOf(player);
  // Counts from 1 along the battle squares of the map. A square that is not among them gives 0,
  // and the lookup below falls back on the first fight if no order matches.
  const place = mapOf(player).battlelattice.indexOf(board.step) + 1;
  // Laps beyond the last one in the table use the fights of that last lap.
  const fights = ExpdFightTbl.dataByNum[Math.min(board.lap, ExpdFightTbl.maxCircle)] ?? [];
  const fight = fights.find(({ battleorder }) => battleorder === place) ?? fights[0];
  board.battle = fight.id;
  board.rivals = drawRivals(player, fight);
}

export function endBattle(board: Anabasis): void {
  board.battle = 0;
  board.rivals = [];
}

function drawRivals(player: Player, fight: ExpdFightTbl): ExpeditionRival[] {
  const { chance } = tripOf(player);
  const own = Math.max(player.data.combatPower, 1);
  // Remembers who has been picked, so that the same player does not stand there twice.
  const chosen: Player[] = [];
  return GRADES.map((grade) => {
    const [least, most] = fight[`rankfix${grade}`];
    // The table gives a range in shares of `WHOLE`: a player of 10000 for whom nine tenths is
    // drawn gets a target of 9000.
    const combatPower = Math.floor((own * chance.int(least, most)) / WHOLE);
    const distance = ({ seen }: Player) => Math.abs(seen.combatPower - combatPower);
    // The filter makes a new array, so the sorting leaves the order of the residents untouched.
    // Drawing among the nearest few keeps the same opponent from coming up every time.
    const near = player.server.residents
      .filter((one) => !chosen.includes(one))
      .sort((a, b) => distance(a) - distance(b))
      .slice(0, CANDIDATES);
    const other = near[chance.int(0, near.length - 1)];
    chosen.push(other);
    const { username, nickname, headIcon, cLv, sex } = other.seen;
    const { skinCloth, skinWeapon, skinWing, skin2Weapon } = other.seen;
    // The target power goes out with the rival's name and looks in place of his own.
    return {
      ...{ username, nickname, headIcon, cLv, sex },
      ...{ skinCloth, skinWeapon, skinWing, skin2Weapon, combatPower },
    };
  });
}

function heldRaises({ held }: Anabasis): AttrPair[] {
  // Ids without a row drop out, and so do treasures of another type, which give no attributes to
  // the units.
  return held
    .flatMap((id) => VQExpdTreasureTbl.getCfg(id) ?? [])
    .filter(({ type }) => type === ATTRIBUTES)
    .map(({ subtype1, skillnumber }) => [subtype1, skillnumber[0]]);
}
