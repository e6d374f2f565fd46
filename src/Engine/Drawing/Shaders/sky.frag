// Gives the sky the colour of the thickest haze over the ground, so that nobody sees where the ground ends.
void main()
{
    result = vec4(finish(dimmed(THICKEST_HAZE, 0.)), 1);
}
