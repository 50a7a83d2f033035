import { type ActorInitParams, type HeroInitParams } from "../../message/fight/actorParams";
import { ActorType } from "../../message/enums";
import { makeMonsterInitParams } from "../../src/module/combat/combat-player/monsterParams";
import type { Vec2 } from "../../src/module/combat/core/rect";
import { Camps, IDAllocator, Positions } from "../../src/module/combat/logic";
import type { CombatLayers, CombatPlayer } from "../../src/module/combat/playback";
import { type VQHeroTbl, type VQMonsterTbl, type VQPetTbl, VQPlayerLevelTbl } from "../../src/tbl";
import type { ShownFight } from "../battle/ShownFight";
import type { DuiContext } from "../dui";
import type { ActorSelection } from "../kit/actors";

export const RED_ID = 1;
export const BLUE_ID = 2;

const FEMALE = 2;
const MALE = 1;

export enum PrewviewType {
  Skill,
  Antique,
}

/** A skill, or what a treasure casts. */
export interface CastChoice {
  id: number;
  name: string;
}

/** What one of the two casts on the other. */
export interface PreviewSelection {
  camp: Camps;
  selfID: number;
  targetID: number;
  type: PrewviewType;
  value: CastChoice | undefined;
  /** A part of the name or the id, and how far the list is scrolled. */
  filter: string;
  offset: Vec2;
}

export interface GEditor {
  dui: DuiContext;
  layers: CombatLayers;
  /** The blue actor and the red one. */
  caster: ActorSelection;
  target: ActorSelection;
  casterOffset: Vec2;
  targetOffset: Vec2;
  bluePreview: PreviewSelection;
  redPreview: PreviewSelection;
  playerDirty: boolean;
  player: CombatPlayer | undefined;
  shown: ShownFight | undefined;
}

export function makeDefaultPreviewSelection(camp: Camps): PreviewSelection {
  const [selfID, targetID] = camp === Camps.Blue ? [BLUE_ID, RED_ID] : [RED_ID, BLUE_ID];
  const view = { filter: "", offset: { x: 0, y: 0 } };
  return { camp, selfID, targetID, type: PrewviewType.Skill, value: undefined, ...view };
}

/** In the middle of the front row. Nothing without a chosen row. */
export function createActorInitParamsFromActorSelection(
  { type, value }: ActorSelection,
  uid: number,
): ActorInitParams | undefined {
  if (!value) return undefined;
  const place = { uid, pos: Positions.Pos1 };
  if (type === ActorType.Hero) return { ...makeHero(value as VQHeroTbl), ...place };
  if (type === ActorType.Pet) {
    const { id: cfgID } = value as VQPetTbl;
    return { type, ...place, cfgID, skills: [], props: {}, level: 1 };
  }
  const { id } = value as VQMonsterTbl;
  return { ...makeMonsterInitParams(new IDAllocator(), place.pos, id, 0), ...place };
}

/** The player level with which a hero's look comes; 1 for one that no level names. */
export function findMoJinLv({ id, gender }: Pick<VQHeroTbl, "id" | "gender">): number {
  const row = VQPlayerLevelTbl.getAllCfg().find(
    ({ maleAvatar, femaleAvatar }) =>
      (gender === MALE && maleAvatar === id) || (gender === FEMALE && femaleAvatar === id),
  );
  return row?.player_lv ?? 1;
}

function makeHero(row: VQHeroTbl): Omit<HeroInitParams, "uid" | "pos"> {
  const showPlayerArgs = {
    sex: row.gender === FEMALE ? FEMALE : MALE,
    skinCloth: row.id,
    skinWeapon: 0,
    skinWing: 0,
  };
  return {
    type: ActorType.Hero,
    skills: [],
    props: {},
    level: 1,
    moJinLv: findMoJinLv(row),
    name: row.name,
    headIcon: 0,
    showPlayerArgs,
  };
}
