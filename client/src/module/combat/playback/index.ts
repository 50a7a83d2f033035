/** The playback of fights. Import it from lazily loaded code only: it is no part of the first load. */
import { game } from "../../../game";
import * as playback from "./operations";

export * from "./operations";

game.combat_player = playback;
