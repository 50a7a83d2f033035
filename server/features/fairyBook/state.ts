/*
 * Gives each player a book of his own, blank at first.
 */
import { UserFairyData } from "../../../client/message/game/FairyMsg";
import { playerState } from "../../state";

export const fairiesOf = playerState("fairyBook", () => new UserFairyData());
