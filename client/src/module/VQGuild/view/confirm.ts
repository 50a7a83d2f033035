import { escapeMarkup } from "../../../../../engine";
import { askToConfirm } from "../../Tips/askToConfirm";

/**
 * Asks before what cannot be undone. The question may hold a player's words; once `holds` is false,
 * it goes.
 */
export function confirm(question: string, onConfirmed: () => void, holds?: () => boolean): void {
  askToConfirm(escapeMarkup(question), onConfirmed, { holds });
}
