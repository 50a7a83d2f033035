/**
 * For those who cannot import a manager, because that makes a cycle or the login would grow. The
 * manager enters itself here under its own name; the asker states his own neutral answer:
 * `game.VQAutoExploreMgr?.ins.isOpen ?? false`.
 */
export interface Game {}

export const game: Partial<Game> = {};
