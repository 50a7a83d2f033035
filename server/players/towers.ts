import type { MainTowerInfo } from "../../client/message/commands";
import { playerState } from "../state";

/** By land; a tower that he has never won in has no entry. */
export const mainTowersOf = playerState("mainTowers", () => new Map<number, MainTowerInfo>());
