/** From the description of a unit to the actor that shows it. */
import { templets } from "../../../../../engine";
import { ActorType, type Camps, UnitType } from "../../../../message/enums";
import type {
  ActorInitParams,
  GhostInitParams,
  HeroInitParams,
  MonsterInitParams,
  NPCInitParams,
  PartnerInitParams,
  PetInitParams,
} from "../../../../message/fight/actorParams";
import {
  VQHQ2Tbl,
  VQMonsterTbl,
  VQNPCPartnerTbl,
  VQPartnerAppearanceTbl,
  VQSkinTbl,
} from "../../../tbl";
import { heroSkinOf } from "../../../utils/VQViewUtils/players";
import { VQResUrlEm } from "../../../VQDefines";
import { petSkin } from "../../VQPet/rules/looks";
import { getBoardPosition, getCampDefaultDir } from "./board";
import { type Actor, ActorEvents, ActorFlags, ActorHideFlags, type CombatPlayer } from "./records";
import { beginLoopVFX } from "./vfx";
import { Animations, createSpineView } from "./views";

/** People are drawn a little taller than a tile has room for. */
const PEOPLE_SCALE = 0.88;
/** Dog and lamp, on the rim. */
const RIM_SCALE = 0.62;
/**
 * The key of a monster's aura among its `loopVFXs`. `updateActor` finds the aura by it and fades
 * it with the body, so it must not clash with the key of another loop.
 */
export const AURA_VFX_ID = 1_900_000_001;

/**
 * A function and not a constant, so that each actor gets arrays, maps and sets of its own. `hp`
 * starts at 1, which makes an actor count as alive until its powers are set.
 */
export function actorDefaults() {
  return {
    totalBedamage: 0,
    destroyed: false,
    hp: 1,
    hpMax: 1,
    shield: 0,
    shieldMax: 0,
    rage: 0,
    rageMax: 100,
    energy: 0,
    energyMax: 0,
    skill: 0,
    skillCD: 0,
    buffs: [],
    buffInstances: new Map(),
    buffVFXs: new Set(),
    skillsCanCast: [],
    flags: ActorFlags.None,
    hideFlags: 0,
    events: ActorEvents.None,
    useFightView: false,
    nextPopupTime: 0,
    nextShimmerTime: 0,
    bruisedUntil: 0,
  } satisfies Partial<Actor>;
}

/** A hero comes with his soul. */
export function createActorsOf(
  player: CombatPlayer,
  camp: Camps,
  record: ActorInitParams,
): Actor[] {
  // The hero must be made first, because the soul is built from the finished actor: its view,
  // level and weapon slots.
  switch (record.type) {
    case ActorType.Hero: {
      const hero = createHeroActor(player, camp, record);
      return [hero, createHeroSoulActor(player, hero)];
    }
    case ActorType.Pet:
      return [createPetActor(player, camp, record)];
    case ActorType.Monster:
      return [createMonsterActor(player, camp, record)];
    case ActorType.GuildBoss:
      return [createGuildBossActor(player, camp, record)];
    case ActorType.NPC:
      return [createNPCActor(player, camp, record)];
    case ActorType.Ghost:
      return [createGhostActor(player, camp, record)];
    case ActorType.Partner:
      return [createPartnerActor(player, camp, record)];
  }
}

export function createHeroActor(player: CombatPlayer, camp: Camps, record: HeroInitParams): Actor {
  const [url, weaponSlots, scale, wingURL] = heroSkinOf({
    username: record.username,
    ...record.showPlayerArgs,
  });
  // `createActor` leaves the level at 1 and knows no weapon slots; both are added at the end. The
  // wings are a second view, begun with the tile, direction, scale and idle animation of the body,
  // and `updateActor` keeps them on it.
  const hero = createActor(player, camp, record, url, scale * PEOPLE_SCALE);
  const { tilePos, dir, idleAnim } = hero.view;
  if (wingURL)
    hero.wingView = createSpineView(player, wingURL, tilePos, dir, hero.view.scale, idleAnim);
  return Object.assign(hero, { level: record.level, weaponSlots });
}

/** It casts the big skills and holds the energy, and is never shown. */
export function createHeroSoulActor(player: CombatPlayer, hero: Actor): Actor {
  const { initParams, camp, view, level, weaponSlots } = hero;
  // The soul has the hero's uid negated, 7 becoming -7, so `findActor` tells the two apart and
  // `setActorsPowers` can get back to the hero with `Math.abs`. The record is copied, which leaves
  // the hero's uid alone. Its type stays Hero, so only the Soul flag marks it.
  const record = { ...initParams, uid: -initParams.uid };
  // The Soul hide flag is separate from Entering. Ending the entrance clears only the latter, so
  // the soul stays hidden.
  return Object.assign(createActor(player, camp, record, view.url, view.scale), {
    level,
    weaponSlots,
    flags: ActorFlags.Soul,
    hideFlags: ActorHideFlags.Soul,
  });
}

export function createMonsterActor(
  player: CombatPlayer,
  camp: Camps,
  record: MonsterInitParams,
): Actor {
  const row = VQMonsterTbl.getCfg(record.cfgID);
  // `||` and not `??`: a scale of 0 in the table counts as not given and becomes 1, where it would
  // otherwise shrink the figure to nothing.
  const actor = createSkinned(player, camp, record, row?.skin, row?.skinScale || 1);
  actor.unitType = row?.monsterType ?? UnitType.None;
  actor.level = record.level;
  if (row?.auraVFX) createSomeFootVFX(player, actor, row.auraVFX, row.auraScale || 1);
  return actor;
}

export function createGuildBossActor(
  player: CombatPlayer,
  camp: Camps,
  record: MonsterInitParams,
): Actor {
  // Whatever level the record has is overwritten with 1.
  return Object.assign(createMonsterActor(player, camp, record), { level: 1 });
}

export function createNPCActor(player: CombatPlayer, camp: Camps, record: NPCInitParams): Actor {
  // The level comes from the table here, not from the record, and is 1 without a row.
  const row = VQNPCPartnerTbl.getCfg(record.cfgID);
  const actor = createSkinned(player, camp, record, row?.skinId, PEOPLE_SCALE);
  return Object.assign(actor, { level: row?.lv ?? 1 });
}

/** Putting a figure together takes a phone some 20 ms. Its pixels are not asked for. */
export function preparePetFigure(record: PetInitParams): void {
  // Takes the skin by way of `petSkinOf`, as `createPetActor` does, and builds the same URL, so
  // what is prepared is what the pet will ask for. The two must change together. A missing skin is
  // passed over silently; `createSkinned` reports it.
  const skin = VQSkinTbl.getCfg(petSkinOf(record) ?? 0);
  if (skin) templets.getOrCreateTemplet(VQResUrlEm.skillBaseUrl + skin.res);
}

function createPetActor(player: CombatPlayer, camp: Camps, record: PetInitParams): Actor {
  const actor = createSkinned(player, camp, record, petSkinOf(record), 1);
  return Object.assign(actor, { level: record.level });
}

const petSkinOf = ({ petTalentData, cfgID }: PetInitParams): number | undefined =>
  petSkin(cfgID, petTalentData?.selectTalent);

function createPartnerActor(player: CombatPlayer, camp: Camps, record: PartnerInitParams): Actor {
  const skin = VQPartnerAppearanceTbl.getCfg(record.apprID)?.skin;
  const dog = createSkinned(player, camp, record, skin, RIM_SCALE);
  // `createActor` has already begun the view with the common idle animation, so both fields are
  // replaced together. An empty `idleAnim` falls back to the common one.
  dog.view.idleAnim = dog.view.lastAnim = record.idleAnim || Animations.idle;
  return dog;
}

function createGhostActor(player: CombatPlayer, camp: Camps, record: GhostInitParams): Actor {
  return createSkinned(player, camp, record, VQHQ2Tbl.getCfg(record.cfgID)?.skin, RIM_SCALE);
}

function createSomeFootVFX(player: CombatPlayer, actor: Actor, url: string, scale: number): void {
  beginLoopVFX(actor, player, AURA_VFX_ID, url, 0, -1, scale, actor.view.dir);
}

/** A unit whose skin is missing gets the engine's stand-in. */
function createSkinned(
  player: CombatPlayer,
  camp: Camps,
  record: ActorInitParams,
  skinID: number | undefined,
  scale: number,
): Actor {
  const skin = VQSkinTbl.getCfg(skinID ?? 0);
  if (!skin) console.error(`Unit ${record.uid} of a fight has no skin`);
  const url = VQResUrlEm.skillBaseUrl + (skin?.res ?? "unknown");
  // The scale of the skin and that of the caller multiply: a skin of 1.5 on an NPC is drawn at 1.5
  // * 0.88 = 1.32. Without a skin the caller's scale stands alone.
  return createActor(player, camp, record, url, (skin?.scale ?? 1) * scale);
}

function createActor(
  player: CombatPlayer,
  camp: Camps,
  initParams: ActorInitParams,
  url: string,
  scale: number,
): Actor {
  const { pos, team } = initParams;
  const tile = getBoardPosition(player, camp, pos, team);
  // The defaults come first, so the fields below win over them. The level of 1 is a start that
  // most makers overwrite; ghosts and partners keep it.
  return {
    ...actorDefaults(),
    initParams,
    unitType: UnitType.None,
    pos,
    camp,
    level: 1,
    view: createSpineView(player, url, tile, getCampDefaultDir(camp), scale, Animations.idle),
    coroutines: [],
    loopVFXs: new Map(),
  };
}
