import type { GameServer } from "../GameServer";
import { login } from "./login";
import { time } from "./time";
import { webServices } from "./webServices";

/** Every feature of the local server. At a login they send their state in this order. */
export const features: ((server: GameServer) => void)[] = [login, time, webServices];
