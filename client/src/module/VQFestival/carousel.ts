const [SMALL, GROWTH] = [0.77, 0.24];

/** By how far a card's middle is from the middle of the view. */
export const cardScale = (distance: number, width: number): number =>
  distance > width ? SMALL : SMALL + (1 - distance / width) * GROWTH;

/** The card in the middle. `step` is a card with its gap. */
export const centreIndex = (
  first: number,
  viewWidth: number,
  step: number,
  count: number,
): number => (first + Math.floor(Math.floor(viewWidth / step) / 2)) % count;

/** Where a strip stands that has the card in the middle which is `cards` after the nearest one. */
export function cardPosition(
  posX: number,
  viewWidth: number,
  width: number,
  gap: number,
  cards: number,
): number {
  const margin = (viewWidth - width) / 2;
  const step = width + gap;
  return (Math.round((posX + margin) / step) + cards) * step - margin;
}
