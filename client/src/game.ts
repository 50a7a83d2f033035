/**
 * The managers of the running game, each under its own name. A manager enters itself here, and
 * whoever stands below or beside it asks here and states its own neutral answer:
 * `game.VQAutoExploreMgr?.ins.isOpen ?? false`.
 */
export interface Game {}

export const game: Partial<Game> = {};
