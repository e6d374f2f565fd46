// The values that every shader of the world can read. WorldRenderer fills this list. For light maps, CasterList fills only VIEW.
uniform vec4 scene[16];
#define EYE scene[0].xyz
#define TIME scene[0].w
#define TO_SUN scene[1].xyz
#define DIM scene[1].w
#define LAND scene[2]            // own ground: x and z of its two corners
#define AMBIENT scene[3].xyz
#define NEAR_HAZE scene[3].w     // no haze nearer than this
#define SHADOW_TEXEL scene[4].x  // in units of the world
#define SHADOW_BLUR scene[4].y   // as a part of the map
#define SHADOW_BIAS scene[4].z
#define HEIGHTS_AT scene[5]      // corner of the height map, and one over its size
#define PICTURE_SIZE scene[6].xy
#define VEIL scene[6].z
#define WIND scene[6].w          // the time for trees and the shade of clouds; it stands still for a kept picture
#define VIEW(row) scene[7 + row]
#define SUN_VIEW(row) scene[11 + row]
#define PIXEL (gl_FragCoord.xy + scene[15].xy) // of the whole picture, where only a tile of it is drawn

vec3 linear(vec3 c) { return c * (c * (c * .305306 + .682171) + .012523); }

// Returns the way from the eye through a point of the picture (0 to 1). It is so long that it leads one unit forward.
vec3 rayThrough(vec2 uv)
{
    vec3 right = VIEW(0).xyz, up = VIEW(1).xyz;
    return VIEW(3).xyz + right * (uv.x * 2. - 1.) / dot(right, right) + up * (uv.y * 2. - 1.) / dot(up, up);
}
