/*
 * Builds the rows of a cast list from the config tables. The treasure list does not depend on the
 * actor, while the skill list is split by the actor's own ids. Both leave out skills without an
 * action, and both are built anew on each call.
 */
import {
  VQAntiqueTbl,
  VQLingBaoTbl,
  VQMonsterTbl,
  VQPetTbl,
  VQSkillClientTbl,
} from "../../src/tbl";
import type { ActorRow } from "../kit/actors";
import { type CastChoice, PrewviewType } from "./state";

const OWN = "★";

/** All that is acted on the board. What the actor can do by itself stands first. */
export function choicesOf(type: PrewviewType, actor: ActorRow | undefined): CastChoice[] {
  if (type === PrewviewType.Antique) return treasures();
  const own = new Set(ownSkills(actor));
  const all = VQSkillClientTbl.getAllCfg().filter(({ action }) => action);
  return [
    ...all.filter(({ id }) => own.has(id)).map(({ id, name }) => ({ id, name: name + OWN })),
    ...all.filter(({ id }) => !own.has(id)),
  ];
}

/** A treasure casts another skill with each quality. */
function treasures(): CastChoice[] {
  const rows = [...VQLingBaoTbl.getAllCfg(), ...VQAntiqueTbl.getAllCfg()];
  // `trueSkill` may be one id or a list; `flat` evens this out, and the set drops an id that
  // several qualities share.
  return rows.flatMap(({ name, trueSkill }) =>
    [...new Set([trueSkill].flat())].flatMap((id) => {
      const skill = VQSkillClientTbl.getCfg(id);
      return skill?.action ? { id, name: `${name} ${skill.name}` } : [];
    }),
  );
}

function ownSkills(actor: ActorRow | undefined): number[] {
  if (actor instanceof VQPetTbl) return actor.getSkills();
  // Any other actor, or none, has no skills of its own here, so nothing gets the star.
  return actor instanceof VQMonsterTbl ? [actor.natkSkillID, ...actor.skills] : [];
}
