import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { guildOf } from "../guilds";
import { onGrowth } from "../residents/growth";
import { transientState } from "../state";

/** It rises with every plate that he puts on: only so much more is news. */
const POWER_STEP = 1.05;

type FaceHook = (player: Player) => void;

const hooksOf = transientState((_: GameServer) => [] as FaceHook[]);
const knownOf = transientState((_: Player) => ({ face: "" }));

/**
 * Runs when a player has come to look otherwise to others: by name, picture, title, level, power,
 * clothes or guild, or by a home for his dog and the praise that it has.
 */
export function onNewFace(server: GameServer, hook: FaceHook): void {
  hooksOf(server).push(hook);
}

/** Other players' clients hold copies of what he looks like, and are told when those have aged. */
export function faces(server: GameServer): void {
  // What has changed while he was away is told with his first answer.
  server.onWake((player) => {
    knownOf(player).face ||= faceOf(player);
  });
  server.onAnswered(tellNewFace);
  onGrowth(server, tellNewFace);
}

/** Call it where he comes to look otherwise without a request. */
export function tellNewFace(player: Player): void {
  const known = knownOf(player);
  const face = faceOf(player);
  if (face === known.face) return;
  known.face = face;
  for (const hook of hooksOf(player.server)) hook(player);
}

/** Brings what is kept of players up to date, in as much of a face as each entry has. */
export function renewFaces<T extends { username: string }>(server: GameServer, kept: T[]): T[] {
  for (const entry of kept) {
    const player = server.findPlayer(entry.username);
    if (!player) continue;
    const { nickname, headIcon, headUrl, sex, cLv, curTitle } = player.seen;
    const face = Object.entries({ nickname, headIcon, headUrl, sex, cLv, curTitle });
    Object.assign(entry, Object.fromEntries(face.filter(([key]) => key in entry)));
  }
  return kept;
}

/** What `showPlayer` draws him from. */
export const clothesOf = ({ seen }: Player) => {
  const { skinCloth, skinWeapon, skin2Weapon, skinWing } = seen;
  return { skinCloth, skinWeapon, skin2Weapon, skinWing };
};

function faceOf(player: Player): string {
  const { data } = player;
  const guild = guildOf(player);
  const power = Math.round(Math.log(data.combatPower + 1) / Math.log(POWER_STEP));
  const person = [data.nickname, data.headIcon, data.headUrl, data.sex, data.curTitle];
  const grades = [data.cLv, data.shipGrade, power, guild?.id, guild?.data.name];
  const clothes = [data.skinCloth, data.skinWeapon, data.skin2Weapon, data.skinWing, data.skinTent];
  const { isOpenInteract, nuveNum } = data.vq_partner;
  return JSON.stringify([...person, ...grades, ...clothes, isOpenInteract, nuveNum]);
}
