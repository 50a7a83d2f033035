/** Power: what attributes are worth by the power table. Client and server both count it here. */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { type AttrMap, VQPowerTbl } from "../../tbl";
import { arr2Prop, type AttrList, type AttrSums, serverPropBAdd2A } from "./attributes";
import { inherited, petSumsBy } from "./fightProps";

export type PowerRates = [rate: number, ignored: number, levelRate: number];

/** A level rate that is missing or 0 is that of the first band. */
export function powerRates(key: string, band: number): PowerRates {
  const row = VQPowerTbl.getCfg(key);
  if (!row) return [0, 0, 0];
  return [row.power_rate, Math.trunc(row.ign_number), row.level_rate[band] || row.level_rate[0]];
}

/** Of one unit. A percentage is worth more at a higher role grade, where it has more to raise. */
export function unitPower(props: Readonly<AttrMap>, grade: number): number {
  return sumsPower(new Map(Object.entries(props)), grade);
}

function sumsPower(sums: AttrSums, grade: number): number {
  let power = 0;
  sums.forEach((value, key) => {
    if (!value) return;
    const band = VQPowerTbl.getCfg(key)?.roleLevel?.findLastIndex((from) => from <= grade) ?? 0;
    const [rate, ignored, levelRate] = powerRates(key, band);
    power += Math.max(value - ignored, 0) * rate * levelRate;
  });
  return Math.round(power);
}

export function petPower(
  pet: DeputyGS2C,
  owner: SharedUserData,
  ownerProps: Readonly<AttrMap> = owner.propFight1,
): number {
  return sumsPower(petSumsBy(pet, owner)(inherited(ownerProps)), owner.shipGrade);
}

export function lineupPets<Pet extends object>(owner: {
  readonly deputyData: { readonly deputyPosArr: readonly { readonly deputy: Pet }[] };
}): Pet[] {
  return owner.deputyData.deputyPosArr.flatMap((pos) => pos?.deputy ?? []);
}

export function lineupPower(
  owner: SharedUserData,
  ownerProps: Readonly<AttrMap> = owner.propFight1,
): number {
  return lineupPets(owner).reduce((sum, pet) => sum + petPower(pet, owner, ownerProps), 0);
}

/** What these attributes give the player: the hero's power, and what the lineup has from him. */
export function rolePower(owner: SharedUserData, props: Readonly<AttrMap>): number {
  return rolePowerBy(owner)(props);
}

/** The same for many attributes in turn. */
export function rolePowerBy(owner: SharedUserData): (props: Readonly<AttrMap>) => number {
  const { shipGrade } = owner;
  const pets = lineupPets(owner).map((pet) => petSumsBy(pet, owner));
  const withLineup = (props: Readonly<AttrMap>) => {
    const heritage = inherited(props);
    return pets.reduce(
      (sum, sumsOf) => sum + sumsPower(sumsOf(heritage), shipGrade),
      unitPower(props, shipGrade),
    );
  };
  const lineupAlone = withLineup({});
  return (props) => withLineup(props) - lineupAlone;
}

/**
 * What more attributes would add to the player's power. Client and server judge equipment, marks and
 * collectibles by it: the first points of some attributes are worth nothing, and much goes to the pets.
 */
export function powerGainBy(
  owner: SharedUserData,
  base: Readonly<AttrMap> = owner.propFight1,
): (more: AttrList) => number {
  const powerOf = rolePowerBy(owner);
  const now = powerOf(base);
  return (more) => powerOf(serverPropBAdd2A(base, arr2Prop(more))) - now;
}
