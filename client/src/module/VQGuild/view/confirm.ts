import { escapeMarkup } from "../../../../../engine";
import { askToConfirm } from "../../Tips/askToConfirm";

/** Asks before what cannot be undone. The question may hold a player's words. */
export function confirm(question: string, onConfirmed: () => void): void {
  askToConfirm(escapeMarkup(question), onConfirmed);
}
