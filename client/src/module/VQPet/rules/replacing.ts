/*
 * Rates candidates for one lineup slot. The present lineup's power and the attributes stripped of
 * bonds are worked out once, and the returned function measures heir after heir against them. It
 * adds back the bonds of the new lineup, then sums the stayers and the heir under those
 * attributes.
 */
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import { deepClone } from "../../../../message/messageBase";
import type { AttrMap } from "../../../tbl";
import { arr2Prop, serverPropASubB, serverPropBAdd2A } from "../../VQProp/attributes";
import { lineupPets, petPower, unitPower } from "../../VQProp/power";
import { bondProps, bondsAtWork } from "./bonds";
import { bequestOf } from "./inheritance";

type Pets = readonly DeputyGS2C[];

/** What the player's power gains when a pet of his bag takes this one's slot. Bonds come and go with both. */
export function replacingGainBy(
  owner: SharedUserData,
  bondIds: readonly number[],
  leaver: DeputyGS2C,
): (heir: DeputyGS2C) => number {
  const { propFight1, shipGrade } = owner;
  const powerOf = (pets: Pets, props: Readonly<AttrMap>) =>
    pets.reduce((sum, pet) => sum + petPower(pet, owner, props), unitPower(props, shipGrade));
  const lineup = lineupPets(owner);
  const stayers = lineup.filter(({ id }) => id !== leaver.id);
  const now = powerOf(lineup, propFight1);
  // The old bonds come off first, so that the new set can be added without counting any bond
  // twice.
  const unbound = serverPropASubB(propFight1, arr2Prop(bondProps(bondIds, lineup)));
  // Most heirs leave the same bonds at work.
  const known = new Map<string, { props: AttrMap; power: number }>();
  return (heir) => {
    const next = [...stayers, heir];
    // Heirs that give the same ids, say "3,7", share one entry: the attributes and the stayers'
    // power do not depend on the heir otherwise.
    const key = bondsAtWork(bondIds, next)
      .map(({ id }) => id)
      .join();
    let rest = known.get(key);
    if (!rest) {
      const props = serverPropBAdd2A(unbound, arr2Prop(bondProps(bondIds, next)));
      rest = { props, power: powerOf(stayers, props) };
      known.set(key, rest);
    }
    // The bequest goes onto a clone, so the heir's own record keeps its values.
    const fielded = Object.assign(deepClone(heir), bequestOf(leaver, heir));
    return rest.power + petPower(fielded, owner, rest.props) - now;
  };
}
