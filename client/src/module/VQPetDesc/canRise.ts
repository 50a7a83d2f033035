import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { canForge } from "../VQPetExchange/petCosts";
import { lacksPartner } from "../VQPetSelect/partners";
import { canBeReborn } from "./rebirth";

/** Beside levels and talents: its super weapon, a second life or a partner would make it stronger. */
export const canRise = (pet: DeputyGS2C): boolean =>
  canForge(pet) || canBeReborn(pet) || lacksPartner(pet);
