/*
 * Sets up pets on a server: a single call to `pets` hands the same server to nine functions, one
 * for each part of the feature, and keeps no state of its own.
 */
import type { GameServer } from "../../GameServer";
import { bonds } from "./bonds";
import { exchange } from "./exchange";
import { formation } from "./formation";
import { levels } from "./levels";
import { outfit } from "./outfit";
import { partners } from "./partners";
import { ranks } from "./ranks";
import { superWeapon } from "./superWeapon";
import { talents } from "./talents";

/** The lineup, and all the ways in which a pet grows. */
export function pets(server: GameServer): void {
  formation(server);
  levels(server);
  ranks(server);
  bonds(server);
  exchange(server);
  talents(server);
  outfit(server);
  superWeapon(server);
  partners(server);
}
