/** Who fights in a team: players, residents, and people of other towns, whom only the table knows. */
import { toJson } from "../../../client/message/commands";
import { Positions } from "../../../client/message/enums";
import type { ActorInitParams } from "../../../client/message/fight/actorParams";
import type { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { OtherDataGS2C, type SharedUserData } from "../../../client/message/game/OtherDataGS2C";
import { HERO_ID } from "../../../client/message/lineup";
import type { Seen } from "../../../client/message/seen";
import { cTeamChallengeUser, TEAM_SLOT_HERO } from "../../../client/message/vq/teamData";
import type { IDAllocator } from "../../../client/src/module/combat/logic";
import {
  makeGhostInitParamsFromHorcruxData,
  makePetInitParams,
  makeRemoteHeroInitParams,
  makeRemoteHeroPartnerInitParams,
} from "../../../client/src/module/combat/world";
import { isFar, rowOfFar } from "../../../client/src/module/VQTeamChallenge/rules/people";
import { VQHQ2Tbl, VQRobotTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { transientState } from "../../state";

/** The rows of a team in a fight, its groups beside one another. */
export const [ROWS, GROUPS] = [3, 3];
/** From here on a robot's look is a piece of clothing, below it is his sex. */
const FIRST_CLOTHES = 1000;

/** So many residents are models for the robots of a level: those of one team are no triplets. */
const MODELS = 6;

/** One entry a row, front row first: the hero's `HERO_ID`, a pet's id, or 0. */
export type Column = number[];

const robotsOf = transientState((_: GameServer) => new Map<string, SharedUserData>());

export function recordOf(server: GameServer, username: string): Seen<SharedUserData> | undefined {
  return isFar(username) ? robotOf(server, username) : server.findPlayer(username)?.seen;
}

/** He has grown as a resident of about his level has, and looks like himself. */
function robotOf(server: GameServer, username: string): SharedUserData | undefined {
  const robots = robotsOf(server);
  const known = robots.get(username);
  const row = VQRobotTbl.getCfg(rowOfFar(username));
  if (known || !row) return known;
  const distance = ({ seen }: Player) => Math.abs(seen.shipGrade - row.lv);
  const models = server.residents.toSorted((a, b) => distance(a) - distance(b)).slice(0, MODELS);
  const model = models[row.id % models.length];
  const isDressed = row.heroID >= FIRST_CLOTHES;
  const robot = Object.assign(new OtherDataGS2C().copydata(model.seen), {
    username,
    nickname: row.name,
    ...(isDressed ? { skinCloth: row.heroID } : { sex: row.heroID, skinCloth: 0 }),
    curTitle: 0,
  });
  robots.set(username, robot);
  return robot;
}

const lineupPets = ({ deputyData }: Seen<SharedUserData>): Seen<DeputyGS2C>[] =>
  deputyData.deputyPosArr.map(({ deputy }) => deputy).filter(({ id }) => id !== HERO_ID);

const strongestFirst = (a: Seen<DeputyGS2C>, b: Seen<DeputyGS2C>): number =>
  b.combatPower - a.combatPower;

/** The hero stands before the two strongest pets of his lineup, these in its order. */
export function firstColumn(user: Seen<SharedUserData>): Column {
  const lineup = lineupPets(user);
  const best = lineup.toSorted(strongestFirst).slice(0, ROWS - 1);
  const pets = lineup.filter((pet) => best.includes(pet));
  return Array.from({ length: ROWS }, (_, row) => (row === 0 ? HERO_ID : (pets[row - 1]?.id ?? 0)));
}

export function petsIn(server: GameServer, username: string, column: Column): Seen<DeputyGS2C>[] {
  const user = recordOf(server, username);
  const bag = server.findPlayer(username)?.seen.bagData.deputyBagData.deputyArr ?? [];
  const own = user ? [...lineupPets(user), ...bag] : [];
  return column.flatMap((id) => (id && id !== HERO_ID && own.find((pet) => pet.id === id)) || []);
}

/** The heir of a pet takes its row. Tells whether it had one. */
export function passRowOn(
  column: Column | undefined,
  { id: leaver }: DeputyGS2C,
  { id: heir }: DeputyGS2C,
): boolean {
  if (!column?.includes(leaver) || column.includes(heir)) return false;
  column[column.indexOf(leaver)] = heir;
  return true;
}

/** For a pet that he has parted with, the strongest other of his lineup stands in. */
export function filled(server: GameServer, username: string, column: Column): Column {
  const user = recordOf(server, username);
  const held = petsIn(server, username, column).map(({ id }) => id);
  const spare = (user ? lineupPets(user) : [])
    .filter(({ id }) => !held.includes(id))
    .sort(strongestFirst);
  return column.map((id) => (id === HERO_ID || held.includes(id) ? id : (spare.shift()?.id ?? 0)));
}

/** As the client sees him. A pet that he has parted with leaves its place empty. */
export function userOf(server: GameServer, username: string, column: Column): cTeamChallengeUser {
  const user = recordOf(server, username);
  const shown = Object.assign(new cTeamChallengeUser(), { username });
  if (!user) return shown;
  const pets = petsIn(server, username, column);
  const { nickname, headIcon, headUrl, sex, cLv, curTitle, combatPower } = user;
  const { horcruxDic, curId, hsfDic } = user.vq_horcruxData;
  return Object.assign(shown, {
    ...{ nickname, headIcon, headUrl, sex, cLv, curTitle, combatPower },
    job: user.skinCloth,
    jobW: user.skinWeapon || user.skin2Weapon,
    skinWing: user.skinWing,
    batch: server.findPlayer(username)?.serverId ?? 0,
    pet: pets.map((pet) => toJson(pet)),
    pos: column.map((id) =>
      id === HERO_ID ? TEAM_SLOT_HERO : pets.findIndex((pet) => pet.id === id) + 1,
    ),
    horcruxId: curId,
    horcruxLv: hsfDic[VQHQ2Tbl.getCfg(curId)?.type ?? 0]?.lv ?? 0,
    horcruxHsfLv: horcruxDic[curId]?.lv ?? 0,
    linbaoIds: user.lingbaobattleData.lingbaoArr.map(({ pos, lingbao }) => [pos, lingbao.cfgId]),
  });
}

/** As on the platforms before the fight: the first group in the middle, the second left, the third right. */
export function unitsOf(
  server: GameServer,
  ids: IDAllocator,
  groups: readonly { username: string; column: Column }[],
  leader?: string,
): ActorInitParams[] {
  return groups.flatMap(({ username, column }, team) => {
    // Whoever makes the units changes nothing, but asks for whole records.
    const user = recordOf(server, username) as SharedUserData | undefined;
    if (!user) return [];
    const pets = petsIn(server, username, column) as DeputyGS2C[];
    const fighters = column.flatMap((id, row): ActorInitParams[] => {
      const pos: Positions = row * GROUPS + team;
      if (id === HERO_ID) {
        const hero = makeRemoteHeroInitParams(ids, team, pos, user);
        return [username === leader ? { ...hero, isLeader: true } : hero];
      }
      const pet = pets.find((one) => one.id === id);
      return pet ? [makePetInitParams(ids, team, pos, pet, user)] : [];
    });
    const ghost = makeGhostInitParamsFromHorcruxData(ids, user.vq_horcruxData, team);
    // There is room for one dog at the ring: that of the first group.
    const dog = makeRemoteHeroPartnerInitParams(ids, team, Positions.NormalPosPartner, user);
    // Dog and ghost belong to the hero, who comes before them.
    fighters.sort((a, b) => a.pos - b.pos);
    return [...fighters, ...(team === 0 ? [dog] : []), ...(ghost ? [ghost] : [])];
  });
}
