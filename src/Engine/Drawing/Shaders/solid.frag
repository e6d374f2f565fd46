void main() { result = litSolid(paint, normalize(outwards), place, skin, mode); }
