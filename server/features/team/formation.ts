/** Seats, fighters and readiness, and when a full team sets out. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { eTeamLeaveReason } from "../../../client/message/enums";
import { HERO_ID } from "../../../client/message/lineup";
import { VQPetTbl, VQTeamFightSettingTbl, VQTeamTreasureSetTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { listIn, wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { onHeir } from "../pets/heirs";
import { passRowOn, petsIn, ROWS } from "../teamChallenge/fighters";
import { keepColumn, passKeptRowsOn } from "../teamChallenge/ownColumn";
import { soon } from "./residents";
import { onNewFace } from "../faces";
import {
  allRooms,
  closeRoom,
  findRoom,
  infoOf,
  isFull,
  loseMember,
  matesIn,
  type Member,
  onRoomFull,
  requireIdle,
  requireLed,
  requireRoom,
  type Room,
  roomOf,
  tellRoom,
} from "./rooms";
import { beginRun, onRunOver } from "./runs";
import { isSettling } from "./settlements";

/** The third one is seen to arrive before the hall opens. */
const FULL_SECONDS = 3;
/** Whoever is away for so long has left. */
const AWAY_SECONDS = 60;
/** A room without a real player is given up after so long. */
const RESIDENTS_WAIT_SECONDS = 120;
/** What the client sends in place of an account, for a seat without one. */
const FREE = "";

const READY = "准备好以后不能再动，先取消准备";

interface Appointment {
  GUID: string;
  /** Of the room as it stood then. */
  createTime: number;
}

const setOut = alarm("teamSetOut", (server, { GUID, createTime }: Appointment) => {
  const room = findRoom(server, GUID);
  if (room?.isOfficial && !room.run && room.createTime === createTime) beginRun(server, room);
});

const residentIsReady = alarm<[GUID: string, username: string]>(
  "teamResidentReady",
  (server, [GUID, username]) => {
    const resident = server.findPlayer(username);
    if (resident && findRoom(server, GUID)?.isOfficial)
      server.act(resident, eCmdType.teamReady, [1], [GUID]);
  },
);

/** A full team goes on as soon as nobody looks at his reward any more. */
const gatherAgain = alarm("teamGather", (server, GUID: string) => {
  const room = findRoom(server, GUID);
  if (!room || room.isOfficial || room.run || !isFull(room)) return;
  // Whoever is away is waited for until he loses his seat: his card stays his.
  const isBusy = matesIn(server, room).some((one) => isSettling(one, GUID));
  if (isBusy) gatherAgain(server, server.now + FULL_SECONDS, GUID);
  else openHall(server, room);
});

export function formation(server: GameServer): void {
  server.onCommand(eCmdType.teamPos, pos);
  server.onCommand(eCmdType.teamPet, pet);
  server.onCommand(eCmdType.teamFightPos, fightPos);
  server.onCommand(eCmdType.teamReady, ready);

  // His mates see how he looks, and whether he is of their guild.
  const tellMates = (player: Player) => {
    const room = roomOf(player);
    if (room && !room.run) tellRoom(server, room);
  };
  onNewFace(server, tellMates);

  onHeir(server, (player, leaver, heir) => {
    passKeptRowsOn(player, leaver, heir);
    const column = roomOf(player)?.members.get(player.username)?.column;
    if (passRowOn(column, leaver, heir)) tellMates(player);
  });

  // Each day others bring luck.
  server.schedule.daily("teamLuck", resetTime(), () => {
    for (const room of allRooms(server)) if (!room.run) tellRoom(server, room);
  });

  onRoomFull(server, (room) => {
    if (room.isMatched) openHall(server, room);
    else gatherAgain(server, server.now + FULL_SECONDS, room.GUID);
  });

  onRunOver(server, (room) =>
    gatherAgain(server, server.now + (VQTeamFightSettingTbl.auto_time ?? 0), room.GUID),
  );

  server.schedule.every("teamAbsences", AWAY_SECONDS / 4, () => missTheAbsent(server));
}

function tellFormation(
  command: eCmdType.teamPos | eCmdType.teamPet,
  room: Room,
  player: Player,
): Answer<typeof command> {
  const { server } = player;
  const answer: Answer<typeof command> = { texts: [toJson(infoOf(server, room))] };
  for (const mate of matesIn(server, room)) if (mate !== player) mate.push(command, answer);
  return answer;
}

/** A ready member's fighters stand. */
function requireUnready(player: Player, GUID: string): [Room, Member] {
  const room = requireIdle(requireRoom(player, GUID));
  const member = room.members.get(player.username) ?? refuse(Refused.Outdated);
  return member.isReady ? refuse(READY) : [room, member];
}

const pos: CommandHandler<eCmdType.teamPos> = (player, [from, to], [GUID = ""]) => {
  const [room, { column }] = requireUnready(player, GUID);
  const [one, other] = [from, to].map((row) => wholeNumber(row, 0, ROWS - 1));
  [column[one], column[other]] = [column[other], column[one]];
  keepColumn(player, "room", column);
  return tellFormation(eCmdType.teamPos, room, player);
};

const pet: CommandHandler<eCmdType.teamPet> = (player, [petPos], [GUID = "", petId]) => {
  const { server } = player;
  const [room, { column }] = requireUnready(player, GUID);
  // A pet is named by its place among his pets, an empty row by 0.
  const pets = petsIn(server, player.username, column).map((pet) => pet.id);
  const row = column.findIndex((id) =>
    petPos === 0 ? id !== HERO_ID && !pets.includes(id) : id === pets[petPos - 1],
  );
  if (row < 0) refuse(Refused.BadRequest);
  const id = wholeNumber(Number(petId), 0);
  const [pet] = id === 0 ? [] : petsIn(server, player.username, [id]);
  if (id !== 0 && (!pet || VQPetTbl.getCfg(pet.cfgId)?.common)) refuse(Refused.BadRequest);
  if (id !== 0 && column.includes(id)) refuse(Refused.PetInUse);
  column[row] = id;
  keepColumn(player, "room", column);
  return tellFormation(eCmdType.teamPet, room, player);
};

const fightPos: CommandHandler<eCmdType.teamFightPos> = (player, _, [text]) => {
  const room = requireIdle(requireLed(player));
  if (room.members.get(player.username)?.isReady) refuse(READY);
  const seats = distinctOrFree(text);
  const isSame =
    seats.length === room.seats.length && room.seats.every((one) => seats.includes(one));
  if (!isSame) refuse(Refused.Outdated);
  room.seats = seats;
  const answer: Answer<eCmdType.teamFightPos> = { texts: [toJson(seats)] };
  for (const mate of matesIn(player.server, room))
    if (mate !== player) mate.push(eCmdType.teamFightPos, answer);
  return answer;
};

const ready: CommandHandler<eCmdType.teamReady> = (player, [isReady], [GUID = ""]) => {
  const { server } = player;
  const room = requireIdle(requireRoom(player, GUID));
  if (!room.isOfficial) refuse("人还没有到齐");
  const member = room.members.get(player.username) ?? refuse(Refused.Outdated);
  member.isReady = wholeNumber(isReady, 0, 1) === 1;
  const answer: Answer<eCmdType.teamReady> = {
    numbers: [isReady],
    texts: [GUID, player.username],
  };
  for (const mate of matesIn(server, room))
    if (mate !== player) mate.push(eCmdType.teamReady, answer);
  // The reply is out before the run begins.
  if ([...room.members.values()].every((one) => one.isReady))
    setOut(server, server.now, { GUID, createTime: room.createTime });
  return answer;
};

function openHall(server: GameServer, room: Room): void {
  room.isOfficial = true;
  room.createTime = server.now;
  tellRoom(server, room);
  for (const mate of matesIn(server, room))
    if (mate.isResident) residentIsReady(server, soon(server), [room.GUID, mate.username]);
  const { GUID, createTime } = room;
  // The seconds are counted down to 0 before it.
  setOut(server, createTime + (VQTeamTreasureSetTbl.coerce_time ?? 0) + 1, { GUID, createTime });
}

// A run waits for nobody, and so he may be away in it.
function missTheAbsent(server: GameServer): void {
  for (const room of allRooms(server)) {
    if (room.run) continue;
    const mates = matesIn(server, room);
    if (
      mates.every((mate) => mate.isResident) &&
      server.now - room.createTime >= RESIDENTS_WAIT_SECONDS
    )
      closeRoom(server, room, eTeamLeaveReason.specialLeave);
    for (const mate of mates) {
      const member = room.members.get(mate.username);
      if (!member) continue;
      const isAway = !mate.connection && !mate.isResident;
      if (isAway && server.now - (member.awaySince || server.now) >= AWAY_SECONDS)
        loseMember(server, room, mate.username);
      else if (isAway !== member.awaySince > 0) {
        member.awaySince = isAway ? server.now : 0;
        tellRoom(server, room);
      }
    }
  }
}

/** Accounts by seat, each once; seats may be free. */
function distinctOrFree(text: string | undefined): string[] {
  const seats = listIn(text).map(String);
  const taken = seats.filter((one) => one !== FREE);
  return new Set(taken).size === taken.length ? seats : refuse(Refused.BadRequest);
}
