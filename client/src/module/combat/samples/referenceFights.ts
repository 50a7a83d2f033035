/** The line-ups of the reference fights of RULES.md. */
import {
  Camps,
  type Combat,
  createCombat,
  IDAllocator,
  Positions,
  type SkillEntry,
  SkillSigns,
  UnitFlags,
  type UnitType,
} from "../logic";
import { createCombatConfigSource } from "../world";
import { addFighter, atLevel, ENERGY, type Fighter, type Role, standardProps } from "./fighters";

const LEVEL = 60;
/** A role's active skill is (element + 1) × 1000 + this. */
const ACTIVE_SKILLS = {
  striker: 111,
  guard: 211,
  healer: 311,
  controller: 411,
  poisoner: 511,
  summoner: 611,
};
/**
 * The plain attack of these roles has an id ending in 2, that of the others one ending in 1.
 */
const RANGED: Role[] = ["healer", "controller", "summoner"];
/**
 * `lingbao` marks these ids with the sign `Assist`, wherever they occur in a list.
 */
const HELPING_LINGBAO = [9105, 9106];

interface LineUps {
  red: Fighter[];
  blue: Fighter[];
}

/**
 * The order of adding belongs to the fight: ids are handed out in it, red before blue, and a
 * fighter without a place gets the next one of its camp. Sorting a line-up differently therefore
 * gives another fight, even with the same seed.
 */
export function setUp({ red, blue }: LineUps, seed: number): Combat {
  const combat = createCombat(new IDAllocator(), seed, createCombatConfigSource());
  for (const fighter of red) addFighter(combat, Camps.Red, fighter);
  for (const fighter of blue) addFighter(combat, Camps.Blue, fighter);
  return combat;
}

export function duel(): LineUps {
  return {
    red: [plain(1, 1, [1000, 350, 6000, 110], atLevel(1, 2001, 2111))],
    blue: [plain(1, 2, [900, 400, 7000, 100], atLevel(1, 3001, 3411))],
  };
}

/**
 * No pet names a place, so the index in the list becomes the position, 0 to 5. The sweep replaces
 * entries by index and reaches the unit at index 7, so both camps must keep their six pets and
 * neither may have a soul.
 */
export function pets(): LineUps {
  return {
    red: [
      pet("guard", 1),
      pet("guard", 3),
      pet("poisoner", 1),
      pet("summoner", 2),
      pet("controller", 3),
      pet("healer", 2),
    ],
    blue: [
      pet("guard", 2),
      pet("striker", 1),
      pet("striker", 3),
      pet("healer", 3),
      pet("controller", 1),
      pet("poisoner", 2),
    ],
  };
}

/**
 * The partner and the ghost stand last because they name their own positions. Put earlier, they
 * would raise the count from which `addFighter` takes the next free place.
 */
export function wholeCamps(): LineUps {
  return {
    red: [
      pet("guard", 1, 5211, 5027),
      hero([1121, 1002, 1003, 1004, 1122], [9101, 9105, 9103]),
      pet("summoner", 1, 5611, 5033),
      pet("striker", 3, 5028),
      pet("controller", 3, 5032),
      pet("healer", 2, 5030),
      beside(Positions.NormalPosPartner, 1901, 1902),
      beside(Positions.NormalPosGhost, 9304),
    ],
    blue: [
      pet("guard", 2, 5211, 5023),
      hero([1101, 1002, 1003, 1004, 1102], [9104, 9106, 9102]),
      pet("striker", 1, 5111, 5025),
      pet("healer", 3, 5311),
      pet("controller", 1, 5411),
      pet("poisoner", 2, 5511),
      beside(Positions.NormalPosPartner, 1901, 1902),
      beside(Positions.NormalPosGhost, 9301),
    ],
  };
}

/** Shared damage, banishing, protection, reflection, spent layers, rising again. */
export function rareThings(): LineUps {
  // Built as a plain fighter at place 2, which is position 1. Below it gets energy and big skills,
  // and the latter make it a hero with a soul.
  const leader = plain(
    2,
    0,
    [3500, 1200, 21000, 160],
    [...atLevel(3, 1101, 1002, 1003, 1102), ...atLevel(1, 9202, 9203)],
  );
  return {
    red: [
      plain(1, 2, [3000, 1200, 90000, 160], atLevel(5, 3002, 7008, 7104, 7102)),
      plain(2, 1, [2000, 700, 15000, 150], atLevel(5, 2001, 8104)),
      plain(3, 2, [1800, 900, 15000, 150], atLevel(5, 3001, 8202, 8203)),
      plain(5, 3, [2000, 700, 14000, 170], atLevel(5, 4002, 8301, 8305)),
    ],
    blue: [
      plain(1, 3, [2800, 1500, 27000, 136], atLevel(4, 4001, 4211, 5034)),
      { ...leader, props: { ...leader.props, ...ENERGY }, bigSkills: lingbao([9105, 9101]) },
      plain(3, 1, [4000, 1000, 19000, 176], atLevel(4, 2001, 2511, 5511, 5033)),
      plain(4, 3, [3300, 1100, 21000, 152], atLevel(4, 4002, 4311, 5311)),
      plain(5, 1, [3300, 1100, 21000, 168], atLevel(4, 2002, 2411, 5411)),
      plain(6, 2, [3600, 1100, 20000, 144], atLevel(4, 3001, 3611, 5027)),
    ],
  };
}

/** `place` counts from 1. */
function plain(
  place: number,
  type: UnitType,
  [ATK, DEF, HP, SPEED]: number[],
  skills: SkillEntry[],
): Fighter {
  // The position counts from 0, so place 1 becomes 0.
  return { pos: place - 1, type, props: { ATK, DEF, HP, SPEED }, skills };
}

function pet(role: keyof typeof ACTIVE_SKILLS, type: UnitType, ...more: number[]): Fighter {
  // A healer of type 2 has the series 3000, hence the attack 3002 and the active skill 3311. A
  // guard of type 1 has 2001 and 2211.
  const series = (type + 1) * 1000;
  const attack = series + (RANGED.includes(role) ? 2 : 1);
  return {
    type,
    props: standardProps(role, LEVEL),
    skills: atLevel(4, attack, series + ACTIVE_SKILLS[role], ...more),
  };
}

function hero(skills: number[], bigSkills: number[]): Fighter {
  // The energy is needed for the big skills, which cost it. Without a `type` the hero gets
  // `UnitType.None` from `addFighter`.
  return {
    props: { ...standardProps("hero", LEVEL), ...ENERGY },
    skills: atLevel(3, ...skills),
    bigSkills: lingbao(bigSkills),
  };
}

function lingbao(ids: number[]): SkillEntry[] {
  return ids.map((id) => ({
    id,
    lv: 2,
    lv2: 30,
    signs: HELPING_LINGBAO.includes(id) ? SkillSigns.Assist : SkillSigns.None,
  }));
}

/**
 * The flag is given outright, so `addFighter` derives none. Such a unit has a hero's standard
 * attributes, but stands outside the count of the living and the dead.
 */
function beside(pos: Positions, ...skills: number[]): Fighter {
  return {
    pos,
    props: standardProps("hero", LEVEL),
    skills: atLevel(2, ...skills),
    flags: UnitFlags.NotAliveNotDead,
  };
}
