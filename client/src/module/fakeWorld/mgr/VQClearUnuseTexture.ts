import { resources } from "../../../../../engine";

export const SPARE_TEXTURE_BYTES = 32 * 1024 * 1024;

/** Frees the textures that nothing shows: after a view has closed, and after a room has left. */
export function VQClearUnuseTexture(): void {
  resources.trimTextures(SPARE_TEXTURE_BYTES);
}
