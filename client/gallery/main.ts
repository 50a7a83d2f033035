/*
 * Opens the gallery on the page named after the `#` in the address, and writes each later choice
 * back there.
 */
import { launch } from "../../engine";
import { installArt } from "../src/art";
import { openGallery } from "./gallery";

installArt();
await launch();
openGallery(location.hash.slice(1)).m_page.onChanged(null, ({ selectedPage }) => {
  location.hash = selectedPage;
});
