import { resources } from "../../../../../engine";

/**
 * The sharpest full-screen background (16 MiB) and the parts of several windows. Drawing them anew
 * takes frames, in which a window is bare text.
 */
export const SPARE_TEXTURE_BYTES = 32 * 1024 * 1024;

/** Frees the textures that nothing shows: after a view has closed, and after a room has left. */
export function VQClearUnuseTexture(): void {
  resources.trimTextures(SPARE_TEXTURE_BYTES);
}
